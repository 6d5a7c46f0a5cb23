import { svg } from '../../media/drawing'
import { cross, type Drawing, empty, face, icon, scene, tick } from '../../media/motifs'

export const livePictures: Record<string, Drawing> = {
  'liveplay/identityCard-bg-1.png': scene('blue', 480, 300, '🪪'),
  'liveplay/identityCard-bg-2.png': scene('blue', 480, 300, '🪪'),
  'liveplay/disabled.png': cross,
  'liveplay/refuse.png': cross,
  'wxliveplay/admin_img.png': icon('🛡️'),
  'wxliveplay/bj.jpg': scene('violet', 750, 1334),
  'wxliveplay/default-fans.png': empty('👥'),
  'wxliveplay/default-live.png': empty('📹'),
  'wxliveplay/default-shop.png': empty('🏪'),
  'wxliveplay/disabled.png': cross,
  'wxliveplay/head-bg.png': scene('red', 750, 360),
  'wxliveplay/icon-bg.png': async () =>
    svg(100, 100, '<circle cx="50" cy="50" r="50" fill="#000" opacity=".35"/>'),
  'wxliveplay/icon-like.png': icon('❤️'),
  'wxliveplay/icon-unlike.png': icon('🤍'),
  'wxliveplay/icon-save-pic.png': icon('💾'),
  'wxliveplay/icon-weChat.png': icon('💬'),
  'wxliveplay/id_photo.png': icon('🪪'),
  'wxliveplay/livling.gif': async () =>
    svg(
      40,
      40,
      `<g fill="#fff">${[6, 17, 28]
        .map(
          (x, i) =>
            `<rect x="${x}" y="12" width="6" height="22" rx="3"><animate attributeName="height" values="22;8;22" dur=".9s" begin="${i * 0.25}s" repeatCount="indefinite"/><animate attributeName="y" values="12;26;12" dur=".9s" begin="${i * 0.25}s" repeatCount="indefinite"/></rect>`,
        )
        .join('')}</g>`,
    ),
  'wxliveplay/no_data.png': empty('📹'),
  'wxliveplay/pass.png': tick,
  'wxliveplay/refuse.png': cross,
  'wxliveplay/test/head.jpg': face('🙂', '#fff0e3'),
}
