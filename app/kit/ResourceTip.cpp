#include "kit/ResourceTip.h"

#include "engine/pictures/Label.h"
#include "engine/pictures/NinePatch.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/VipDM.h"
#include "kit/Place.h"
#include "player/UserBO.h"
#include "player/UserInfo.h"
#include "player/shops/IngotBuy.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "tables/Texts.h"

namespace {

constexpr Size Box = {365, 145};

std::string clockLine() {
    Clock::Date now = ManagerTimer::getDate();
    return text("HomeText", 1) + fill("%02d:%02d:%02d", {now.hour, now.minute, now.second});
}

std::string timeText(int64_t seconds) {
    return seconds > 0 ? ManagerTimer::format(seconds) : "";
}

bool isPowerFull() {
    return UserInfo::getPower() >= LordDM::getLevelMaxPower(session<Lord>().level);
}

std::string powerLines(bool full) {
    int bought = IngotBuy::getInfo(IngotBuy::INFO_TYPE_ACTION).buyCount - 1;
    std::string lines = clockLine() + "\n" + text("HomeText", 2) +
                        fill("%d/%d", {bought, VipDM::privilege("buyPowerLimit")}) + "\n";
    if (full) return lines + text("HomeText", 3);
    return lines + text("HomeText", 4) + UserInfo::getPowerTime() + "\n" + text("HomeText", 5) +
           timeText(UserInfo::getPowerTotalTime()) + "\n" +
           fill(text("HomeText", 6), {UserInfo::POWER_RECOVERY_TIME / 60});
}

bool isVigorFull() {
    return UserBO::getVigor() >= UserBO::MAX_VIGOR;
}

std::string vigorLines(bool full) {
    if (full) return clockLine() + "\n" + text("HomeText", 59);
    return clockLine() + "\n" + text("HomeText", 56) + UserBO::getVigorTime() + "\n" + text("HomeText", 57) +
           timeText(UserBO::getVigorRecoveryTotalTime()) + "\n" +
           fill(text("HomeText", 58), {UserInfo::VIGOR_RECOVERY_TIME / 60});
}

} // namespace

Ref<ResourceTip> ResourceTip::power() {
    return make<ResourceTip>(Resource{isPowerFull, powerLines});
}

Ref<ResourceTip> ResourceTip::vigor() {
    return make<ResourceTip>(Resource{isVigorFull, vigorLines});
}

ResourceTip::ResourceTip(Resource resource)
    : resource_(resource)
    , words_(nullptr) {
    setAnchor(Center);
    setSize(Box);
    place(add<NinePatch>(commonImage("info_bg_35.png"), Box), middleOf(this));
    words_ = place(add<Label>("", 20), {20, Box.height / 2}, Left);
    everyStep([this] { show(); });
    show();
}

void ResourceTip::show() {
    full_ = full_ || resource_.isFull();
    words_->setText(resource_.lines(full_));
}
