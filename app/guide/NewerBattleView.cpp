#include "guide/NewerBattleView.h"

#include "engine/world/Screen.h"
#include "guide/AssistSceneTipView.h"
#include "guide/MaskBtnView.h"
#include "player/guide/NewerDM.h"

NewerBattleView::NewerBattleView()
    : people_(add<AssistSceneTipView>()) {
    setSize(Screen::size());
    onTouch([](const Touch&) { return true; });
}

void NewerBattleView::showStep(std::vector<BattleTip>* phase, Vec2 head, Ended ended) {
    if (!phase || phase->empty()) return ended("");
    BattleTip tip = std::move(phase->front());
    phase->erase(phase->begin());
    auto next = [this, phase, head, ended, act = tip.act, pause = tip.time / 1000.0] {
        if (phase->empty() || !act.empty()) {
            // What ends the battle lets the dark pass into black.
            if (act != "finish") people_->lightUp();
            return ended(act);
        }
        // Without a pause nothing is seen between the two.
        if (pause <= 0) return showStep(phase, head, ended);
        after(pause, [this, phase, head, ended] { showStep(phase, head, ended); });
    };
    if (!tip.pointer) {
        people_->say({tip.text, tip.picType, tip.picPos != 1}, next);
        if (tip.skip) people_->offerSkip(skipped_);
        return;
    }
    people_->lightUp();
    Handle<MaskBtnView> hand = add<MaskBtnView>(head);
    hand->whenPressed([hand, next](TouchPhase phase) {
        if (phase == TouchPhase::Began) return;
        hand->remove();
        next();
    });
    hand->say(tip.text);
}
