#include "battle/view/FightHelper.h"

#include "engine/pictures/DigitStrip.h"
#include "engine/pictures/Sprite.h"
#include "engine/services/Files.h"
#include "engine/world/Action.h"
#include "gamedata/battle/BuffDM.h"
#include "kit/Place.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double NumberScale = 1.4;

std::string picture(const std::string& name) {
    return commonImage("fight/" + name + ".png");
}

std::string ofSide(const std::string& name, int direction) {
    return picture(name + (direction > 0 ? "1" : "2"));
}

Ref<Node> rising(Ref<Node> label, Vec2 place, double scale) {
    label->setPosition(place);
    label->setAnchor(Center);
    label->setCascadeOpacity(true);
    label->setScale(scale / 4);
    label->run(sequence({scaleTo(0.6, scale, Ease::BackOut), delay(0.1),
                         together({moveBy(0.3, {0, 30}), fadeOut(0.3)}), removeSelf()}));
    return label;
}

Ref<Node> digits(const std::string& font, double amount, bool signedNumber = true) {
    constexpr Size cell = {30, 42};
    // After the nine, the pictures have minus and plus in the cells of ":" and ";".
    std::string number = std::to_string(std::llround(std::abs(amount)));
    return make<DigitStrip>(font, cell, signedNumber ? (amount > 0 ? ";" : ":") + number : number);
}

} // namespace

Ref<Node> FightHelper::showHp(double change, double height, bool crit, int direction) {
    auto label = make<Node>();
    Ref<Node> number = digits(change > 0 ? picture("green_num") : ofSide("hp_num", direction), change);
    number->setAnchor(Center);
    number->setCascadeOpacity(true);
    label->addChild(number);
    if (crit) place(label->add<Sprite>(ofSide("fight_crit", direction)), {0, 50});
    return rising(label, {0, height + 30}, NumberScale * (crit ? 0.8 : 0.7));
}

Ref<Node> FightHelper::showMana(double gain, double height) {
    return rising(digits(picture("yellow_num"), gain), {0, height + 60}, NumberScale * 0.6);
}

Ref<Node> FightHelper::showKillMana(double gain, double height, int direction) {
    auto label = make<Node>();
    auto* caption = place(label->add<Sprite>(ofSide("mana", direction)), {}, LowerLeft);
    Ref<Node> number = digits(ofSide("mana_num", direction), gain);
    label->addChild(place(number.get(), {caption->size().width, 0}, LowerLeft));
    label->setSize({caption->size().width + number->size().width,
                    std::max(caption->size().height, number->size().height)});
    return rising(label, {0, height}, NumberScale * 0.6);
}

Ref<Node> FightHelper::showLabel(const std::string& name, double height, int direction) {
    std::string file = ofSide(name, direction);
    return rising(make<Sprite>(Files::exists(file) ? file : picture(name)), {0, height + 30}, 0.8);
}

Ref<Node> FightHelper::showBuffText(const Buff& first, size_t count, double height) {
    bool good = first.buffType == BUFF_TYPE_BUFF;
    if (count < 2 || (!good && first.buffType != BUFF_TYPE_DEBUFF)) return {};
    std::string file = std::string("image/animation/buff/fly/") + (good ? "buff1_all" : "buff2_all") + ".png";
    // Over the names of what works on the fighter, and the number of the wound that comes with the same blow.
    return rising(make<Sprite>(file), {0, height + 118}, 1.1);
}
