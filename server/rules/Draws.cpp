#include "server/rules/Draws.h"

#include "tables/DataBase.h"

namespace {

/// Who can be won, of so many stars by birth; 0: of any.
int64_t drawHero(World& world, int64_t star) {
    std::vector<Table::Row> heroes = DataBase::table("s_hero").all("canGet", 0);
    std::erase_if(heroes, [star](const Table::Row& hero) { return star > 0 && hero["defaltStar"] != star; });
    return heroes[world.random() % heroes.size()]["heroId"].toInt();
}

int64_t drawMaterial(World& world, int64_t quality) {
    std::vector<Table::Row> metas = DataBase::table("s_meta").all("metaType", 0);
    std::erase_if(metas, [quality](const Table::Row& meta) { return meta["quality"] != quality; });
    return metas[world.random() % metas.size()]["metaId"].toInt();
}

/// The pieces of a hero's weapon bear the hero's number in front.
int64_t weaponOf(int64_t heroId) {
    return heroId * 10000 + 5599;
}

} // namespace

Table::Row Draws::byWeight(const std::vector<Table::Row>& rows, const char* weight, int64_t luck) {
    int64_t all = 0;
    for (const Table::Row& row : rows) all += row[weight].toInt();
    int64_t drawn = all > 0 ? luck % all : 0;
    for (const Table::Row& row : rows)
        if ((drawn -= row[weight].toInt()) < 0) return row;
    return {};
}

int64_t Draws::draw(World& world, int64_t id) {
    switch (id) {
    case AnyHero: return drawHero(world, 0);
    case HeroOfB: return drawHero(world, 1);
    case HeroOfA: return drawHero(world, 2);
    case HeroOfS: return drawHero(world, 3);
    case AnyWeapon: return weaponOf(drawHero(world, 0));
    case WeaponOfA: return weaponOf(drawHero(world, 2));
    case WeaponOfS: return weaponOf(drawHero(world, 3));
    case AnyPill: return 1001 + world.random() % 5;
    case AnyIron: return drawMaterial(world, 1);
    case FineIron: return drawMaterial(world, 2);
    case RareIron: return drawMaterial(world, 3);
    case AnyCream: return 3001 + world.random() % 4;
    case AnyModel: {
        std::vector<Table::Row> models = DataBase::table("s_gem_model").all("type", 1);
        return models[world.random() % models.size()]["gemModelId"].toInt();
    }
    default: return id;
    }
}
