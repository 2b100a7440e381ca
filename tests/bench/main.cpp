#include "engine/Clock.h"
#include "engine/Loop.h"
#include "engine/Scene.h"
#include "engine/Screen.h"
#include "engine/SdlCanvas.h"
#include "engine/Sprite.h"

#include <algorithm>
#include <cstdio>
#include <vector>

/// Measures what the scene costs over plain SDL calls that draw the same picture, and what resting nodes cost a
/// step. Ends with 1 when a limit is broken.
namespace {

constexpr int Groups = 40, SpritesInGroup = 50, Rounds = 300;
constexpr double MostTimesPlain = 1.15, MostStepMilliseconds = 0.2;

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
    double start = Clock::steady();
    work();
    return Clock::steady() - start;
}

} // namespace

int main() {
    SDL_Window* window = SDL_Init(SDL_INIT_VIDEO) == 0 ? SDL_CreateWindow("", 0, 0, 1136, 640, 0) : nullptr;
    SDL_Renderer* renderer = window ? SDL_CreateRenderer(window, -1, 0) : nullptr;
    if (!renderer) {
        fprintf(stderr, "No display: %s. Try xvfb-run\n", SDL_GetError());
        return 1;
    }
    SDL_RendererInfo info;
    SDL_GetRendererInfo(renderer, &info);
    Screen::setPixels(1136, 640);
    Textures::setRenderer(renderer);

    std::shared_ptr<Texture> atlas = makeAtlas();
    Ref<Scene> scene = make<Scene>();
    fill(*scene, atlas);
    Scene::show(scene);
    std::vector<PlainCall> calls = plainCalls(*scene);

    auto drawPlain = [&] {
        for (const PlainCall& call : calls)
            SDL_RenderCopyExF(renderer, atlas->uploaded(), &call.part, &call.place, call.angle, nullptr,
                              SDL_FLIP_NONE);
        SDL_RenderFlush(renderer);
    };
    auto drawScene = [&] {
        SdlCanvas canvas(renderer);
        Scene::drawRunning(canvas);
        canvas.flush();
        SDL_RenderFlush(renderer);
    };
    std::vector<double> plain, graph, steps;
    for (int round = 0; round < Rounds; ++round) {
        for (auto [times, inScene] : {std::pair(&plain, false), std::pair(&graph, true)}) {
            SDL_RenderClear(renderer);
            SDL_RenderFlush(renderer);
            times->push_back(seconds([&] { inScene ? drawScene() : drawPlain(); }));
            SDL_RenderPresent(renderer);
        }
    }

    for (int i = 0; i < 5000 - Groups * SpritesInGroup; ++i) scene->add<Node>();
    for (int round = 0; round < Rounds; ++round) steps.push_back(seconds(Loop::step));

    double plainTime = best(plain), graphTime = best(graph), stepTime = best(steps);
    printf("%s: 2,000 sprites take %.3f ms by plain calls, %.3f ms through the scene: %.2f times\n", info.name,
           plainTime, graphTime, graphTime / plainTime);
    printf("a step over 5,000 resting nodes takes %.4f ms\n", stepTime);

    Scene::clear();
    scene = {};
    Loop::step();
    Textures::setRenderer(nullptr);
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_Quit();
    return graphTime <= MostTimesPlain * plainTime && stepTime < MostStepMilliseconds ? 0 : 1;
}
