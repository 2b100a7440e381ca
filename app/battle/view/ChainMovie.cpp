#include "battle/view/ChainMovie.h"

#include "battle/BattleError.h"
#include "battle/fighter/BaseEntity.h"
#include "battle/view/SkillMovie.h"
#include "engine/pictures/Armature.h"

#include <cmath>
#include <numbers>

ChainMovie::ChainMovie() {
    setCascadeOpacity(true);
    everyStep([this] { update(); });
}

void ChainMovie::add(const BaseEntity& entity, const std::string& line) {
    effect_ = line;
    if (std::find(entitys_.begin(), entitys_.end(), &entity) == entitys_.end()) entitys_.push_back(&entity);
}

void ChainMovie::forget(const BaseEntity& entity) {
    std::erase(entitys_, &entity);
}

void ChainMovie::update() {
    std::erase_if(entitys_,
                  [](const BaseEntity* entity) { return !entity->buffEntity().any(&BuffMovie::isChain); });
    if (entitys_.size() > 3) throw BattleError("链接人数超过3人");
    // Two are joined by one line, three stand in a ring.
    size_t count = entitys_.size(), lines = count < 3 ? count / 2 : count;
    while (children().size() > lines) children().back()->remove();
    for (size_t i = 0; i < lines; ++i) {
        if (children().size() <= i) addChild(SkillMovie::looping(effect_, SkillMovie::SkillFolder));
        if (children().size() > i) draw(i, *entitys_[i], *entitys_[(i + 1) % count]);
    }
}

void ChainMovie::draw(size_t line, const BaseEntity& from, const BaseEntity& to) {
    constexpr double waist = 60;
    Node* movie = children()[line].get();
    Vec2 way = to.hero.position() - from.hero.position();
    // Who steps aside takes his chain along: his rear isn't bound.
    movie->setVisible(from.hero.isActive() && to.hero.isActive());
    movie->setPosition(from.hero.position() + Vec2{0, waist});
    movie->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi);
    movie->setScale(std::hypot(way.x, way.y) / movie->size().width, 1);
}
