/**
 * Chinese texts for group buying. Many are fragments around a value: `lack`, 2 and `human_unit`
 * read '还差2人'.
 */
export default {
  pt_card: {
    lack: '还差',
    human_unit: '人',
    to_group: '拼成',
    join_pt: '去拼单',
    day: '天',
    remaining: '剩余',
  },
  pt_avatars: {
    head: '拼主',
  },
  pt_join: {
    join: '参与',
    some_one_group: '的拼单',
    only: '仅剩',
    quota: '个名额',
    till_end: '后结束',
    join_group: '参与拼单',
  },
  pt_members: {
    members: '拼单成员',
    initiator: '拼主',
    popTxt1: '发起拼单',
    popTxt2: '拼单',
  },
}
