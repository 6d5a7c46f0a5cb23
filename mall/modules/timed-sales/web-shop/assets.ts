/**
 * Holds the style and browser script of a shop page whose sheets open in a dialog. Clicks on
 * data-show elements and submitted forms all go through show, which fetches a fragment and puts it
 * into the sheet. One request runs at a time; further calls are dropped while busy is set. A
 * failed or empty answer leaves the sheet's content in place and reveals the failure notice.
 * Keyboard clicks have a detail of 0 and so skip the 400 ms double-tap guard. At zero the
 * countdown reloads the page, but waits while the dialog is open.
 */
export const style = `*{box-sizing:border-box;margin:0}
body{background:#f5f5f7;color:#222;font:14px/1.4 -apple-system,'PingFang SC',Roboto,'Noto Sans CJK SC',sans-serif;font-variant-numeric:tabular-nums}
header{position:relative;padding:20px 12px 8px;color:#fff;background:linear-gradient(135deg,#4a2545,#17171f)}
header img{position:absolute;top:8px;right:20px;width:80px;height:80px}
header div{display:flex;align-items:center}
header button{min-height:40px;margin-left:auto;padding:0 14px;border:1px solid #f7dda880;border-radius:20px;color:#f7dda8;font-size:13px}
h1{font-size:24px;color:#f7dda8}
header p{max-width:66%;margin:4px 0 14px;font-size:12px;opacity:.85}
#clock{margin-left:6px;padding:3px 8px;background:#f6375b;border-radius:6px;font-size:15px}
nav{position:sticky;top:0;z-index:1;display:flex;gap:8px;padding:8px 12px 12px;background:#17171f}
button{border:0;background:none;color:inherit;font:inherit;cursor:pointer}
nav button{flex:1;padding:6px 0;border-radius:10px;background:#ffffff1a;color:#fff;font-size:11px}
nav b{display:block;font-size:17px}
nav [aria-pressed=true]{background:#f6375b}
section{display:grid;grid-template-columns:1fr 1fr;gap:8px;padding:12px}
section[hidden]{display:none}
article{position:relative;display:flex;flex-direction:column;min-width:0;overflow:hidden;background:#fff;border-radius:12px}
article:active{opacity:.8}
article img{display:block;width:100%;aspect-ratio:1}
article div{display:flex;flex:1;flex-direction:column;padding:8px 10px 10px}
article p{margin:auto 0 6px}
article button::after{content:'';position:absolute;inset:0}
article:first-child:nth-last-child(odd){grid-column:1/-1;display:grid;grid-template-columns:1fr 1fr;align-items:center}
mark{position:absolute;top:8px;left:8px;padding:2px 8px;border-radius:10px;background:#f6375b;color:#fff;font-size:11px}
h2{font-size:14px;font-weight:600}
small,s{color:#707070;font-size:12px}
small{display:block;margin:2px 0 4px}
strong{margin-right:4px;color:#f6375b;font-size:18px}
footer{padding:0 16px 24px;color:#707070;font-size:12px;text-align:center}
.pill{display:block;width:100%;min-height:44px;border:1px solid #f6375b;border-radius:22px;background:#f6375b;color:#fff;font-weight:600}
.pill.quiet{background:none;color:#f6375b}
.pill:disabled{border-color:#eee;background:#eee;color:#707070;cursor:auto}
article .pill{min-height:32px;font-size:13px}
dialog{inset:auto 0 0;width:100%;max-width:none;max-height:88%;padding:0;border:0;border-radius:16px 16px 0 0;color:inherit;outline:0;overscroll-behavior:contain}
dialog::backdrop{background:#0008}
#sheet,dialog form,.order{display:grid;gap:12px}
#sheet{padding:0 16px 20px}
#sheet[aria-busy=true]{opacity:.6}
#sheet>h2{padding:16px 32px 0;font-size:17px;text-align:center}
#close{position:absolute;top:6px;right:4px;z-index:1;width:44px;height:44px;color:#707070;font-size:26px}
.goods{display:flex;gap:12px;align-items:center}
.goods img{width:88px;height:88px;border-radius:8px}
h3{font-size:15px;font-weight:600}
fieldset{display:flex;flex-wrap:wrap;gap:8px;padding:0;border:0}
label{position:relative}
label input{position:absolute;inset:0;width:100%;height:100%;opacity:0}
label span{display:block;padding:10px 14px;border:1px solid #f5f5f7;border-radius:20px;background:#f5f5f7;font-size:13px}
:checked+span{border-color:#f6375b;background:#fef3f5;color:#f6375b}
:disabled+span{color:#aaa;text-decoration:line-through}
input:focus-visible+span{outline:2px solid #222}
.box{padding:12px;border-radius:12px;background:#f5f5f7}
.box small{margin:0}
.code{display:block;margin-bottom:4px;font-size:28px;letter-spacing:4px}
.order+.order{padding-top:16px;border-top:1px solid #f0f0f0}
.notice{padding:32px 0;color:#555;text-align:center}
#failed{margin:52px 16px 20px;color:#555;text-align:center}
#sheet:not(:empty)+#failed{margin-top:0}`

// Sheets are fetched, not navigated to: steps inside a frame would go into the history of the app around it.
export const script = `const tabs=[...document.querySelectorAll('nav button')],lists=document.querySelectorAll('section')
for(const tab of tabs)tab.onclick=()=>tabs.forEach((one,i)=>{one.setAttribute('aria-pressed',one===tab);lists[i].hidden=one!==tab})
const dialog=document.querySelector('dialog'),sheet=document.getElementById('sheet'),failed=document.getElementById('failed')
let busy=false,shownAt=0
async function show(path,body){
  if(busy)return
  sheet.setAttribute('aria-busy',busy=true)
  if(!dialog.open)sheet.innerHTML=''
  const text=await fetch(path+location.search,body&&{method:'POST',body}).then(r=>r.ok&&r.text()).catch(()=>'')
  sheet.setAttribute('aria-busy',busy=false)
  if(text)sheet.innerHTML=text
  failed.hidden=!!text
  if(!dialog.open)dialog.showModal()
  dialog.focus()
  shownAt=Date.now()
}
onclick=event=>{
  const {target}=event,path=target.closest('[data-show]')?.dataset.show
  // The second tap of a double tap was aimed at what was there before.
  if(event.detail&&Date.now()-shownAt<400)return event.preventDefault()
  if(path)show(path)
  else if(target===dialog||target.closest('[data-close]'))dialog.close()
  else if(target.name==='spec')sheet.querySelector('.price').innerHTML=target.parentNode.querySelector('template').innerHTML
}
onsubmit=event=>{event.preventDefault();show(event.target.getAttribute('action'),new URLSearchParams(new FormData(event.target)))}
const clock=document.getElementById('clock'),end=Date.now()+clock.dataset.seconds*1000
function tick(){
  const left=Math.max(0,Math.ceil((end-Date.now())/1000))
  if(!left&&!dialog.open)return location.reload()
  clock.textContent=new Date(left*1000).toISOString().slice(11,19)
  setTimeout(tick,1000)
}
tick()`
