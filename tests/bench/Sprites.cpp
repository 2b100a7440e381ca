#include "tests/bench/Sprites.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "tests/bench/Display.h"

#include <algorithm>
#include <vector>

namespace {

constexpr int Groups = 40, SpritesInGroup = 50, Rounds = 401;

std::shared_ptr<Texture> makeAtlas() {
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 256, 256, 32, SDL_PIXELFORMAT_ARGB8888);
    for (int cell = 0; cell < 64; ++cell) {
        SDL_Rect place = {cell % 8 * 32, cell / 8 * 32, 31, 31};
        SDL_FillRect(surface, &place, 0xff000000 | uint32_t(cell) * 0x3a7f15);
    }
    return Texture::fromSurface(surface);
}

/// 2,000 sprites in groups, each group turned and scaled, each sprite turned in it.
void fill(Scene& scene, const TexturePtr& atlas) {
    for (int g = 0; g < Groups; ++g) {
        Node* group = scene.add<Node>();
        group->setPosition(100 + g % 8 * 130, 80 + g / 8 * 120);
        group->setRotation(g * 9);
        group->setScale(0.5 + g * 0.02);
        for (int s = 0; s < SpritesInGroup; ++s) {
            Sprite* sprite = group->add<Sprite>(Frame{atlas, {s % 8 * 32.0, s / 8 * 32.0, 32, 32}});
            sprite->setPosition(s % 10 * 12 - 60, s / 10 * 20 - 50);
            sprite->setRotation(s * 7);
        }
    }
}

struct PlainCall {
    SDL_Rect part;
    SDL_FRect place;
    double angle;
};

/// What the same picture takes in calls of SDL, worked out beforehand.
std::vector<PlainCall> plainCalls(const Scene& scene) {
    std::vector<PlainCall> calls;
    for (const Ref<Node>& group : scene.children()) {
        for (const Ref<Node>& child : group->children()) {
            const Rect& part = static_cast<Sprite*>(child.get())->frame().part;
            double side = part.width * group->scale();
            Vec2 centre = child->toScreen(Vec2{part.width / 2, part.height / 2});
            calls.push_back({{int(part.x), int(part.y), int(part.width), int(part.height)},
                             {float(centre.x - side / 2), float(Screen::pixels().height - centre.y - side / 2),
                              float(side), float(side)},
                             group->rotation() + child->rotation()});
        }
    }
    return calls;
}

/// The quickest round, in milliseconds: the others were disturbed by other programs.
double best(const std::vector<double>& times) {
    return *std::min_element(times.begin(), times.end()) * 1000;
}

template<class Work>
double seconds(Work work) {
    double start = processorTime();
    work();
    return processorTime() - start;
}

} // namespace

SpriteFigures measureSprites(Display& display) {
    SDL_Renderer* renderer = display.renderer();
    std::shared_ptr<Texture> atlas = makeAtlas();
    Ref<Scene> scene = make<Scene>();
    fill(*scene, atlas);
    Scene::show(scene);
    std::vector<PlainCall> calls = plainCalls(*scene);

    auto drawPlain = [&] {
        for (const PlainCall& call : calls)
            SDL_RenderCopyExF(renderer, atlas->uploaded(), &call.part, &call.place, call.angle, nullptr,
                              SDL_FLIP_NONE);
    };
    auto secondsOf = [renderer](const auto& draw) {
        SDL_RenderClear(renderer);
        SDL_RenderFlush(renderer);
        double time = seconds([&] {
            draw();
            SDL_RenderFlush(renderer);
        });
        SDL_RenderPresent(renderer);
        return time;
    };
    std::vector<double> ratios, steps;
    for (int round = 0; round < Rounds; ++round) {
        double plain = secondsOf(drawPlain);
        ratios.push_back(secondsOf([&] { display.draw(); }) / plain);
    }
    for (int i = 0; i < 5000 - Groups * SpritesInGroup; ++i) scene->add<Node>();
    for (int round = 0; round < Rounds; ++round) steps.push_back(seconds(Loop::step));

    Scene::clear();
    scene = {};
    Loop::step();
    // What disturbs one of a round's pictures disturbs the other, too; the middle round counts.
    std::ranges::nth_element(ratios, ratios.begin() + Rounds / 2);
    return {.ratio = ratios[Rounds / 2], .step = best(steps)};
}
