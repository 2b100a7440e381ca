#include "engine/SdlCanvas.h"

#include "engine/Screen.h"
#include "engine/Texture.h"

#include <algorithm>
#include <cmath>

namespace {

uint8_t product(uint8_t a, int b) {
    return static_cast<uint8_t>((a * b + 127) / 255);
}

} // namespace

SdlCanvas::SdlCanvas(SDL_Renderer* renderer)
    : renderer_(renderer)
    , scale_(Screen::scale())
    , height_(Screen::pixels().height) {
    clips_.push_back({0, 0, Screen::pixels().width, Screen::pixels().height});
}

SdlCanvas::~SdlCanvas() {
    flush();
    SDL_RenderSetClipRect(renderer_, nullptr);
}

SDL_FPoint SdlCanvas::toPixels(Vec2 point) const {
    Vec2 onScreen = transform.apply(point);
    return {static_cast<float>(onScreen.x * scale_), static_cast<float>(height_ - onScreen.y * scale_)};
}

bool SdlCanvas::begin(const Texture* texture, Blend blend) {
    if (opacity <= 0) return false;
    if (texture == texture_ && blend == blend_) return !texture || uploaded_;
    flush();
    texture_ = texture;
    blend_ = blend;
    uploaded_ = texture ? texture->uploaded() : nullptr;
    return !texture || uploaded_;
}

void SdlCanvas::picture(const Texture& texture, Rect part, Rect place, Blend blend) {
    if (!begin(&texture, blend)) return;
    float u = static_cast<float>(part.x / texture.width());
    float v = static_cast<float>(part.y / texture.height());
    float u2 = static_cast<float>((part.x + part.width) / texture.width());
    float v2 = static_cast<float>((part.y + part.height) / texture.height());
    SDL_Color tint = {color.r, color.g, color.b, static_cast<uint8_t>(opacity)};
    SDL_FPoint corner = toPixels({place.x, place.y});
    SDL_FPoint right = {static_cast<float>(transform.a * place.width * scale_),
                        static_cast<float>(-transform.b * place.width * scale_)};
    SDL_FPoint up = {static_cast<float>(transform.c * place.height * scale_),
                     static_cast<float>(-transform.d * place.height * scale_)};
    int first = static_cast<int>(corners_.size());
    corners_.insert(corners_.end(), {{{corner.x + up.x, corner.y + up.y}, tint, {u, v}},
                                     {{corner.x + up.x + right.x, corner.y + up.y + right.y}, tint, {u2, v}},
                                     {{corner.x + right.x, corner.y + right.y}, tint, {u2, v2}},
                                     {corner, tint, {u, v2}}});
    order_.insert(order_.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

void SdlCanvas::triangles(const Texture* texture, const Corner* corners, size_t count, Blend blend) {
    if (!begin(texture, blend)) return;
    float across = texture ? 1.0f / static_cast<float>(texture->width()) : 0;
    float down = texture ? 1.0f / static_cast<float>(texture->height()) : 0;
    int first = static_cast<int>(corners_.size());
    for (size_t i = 0; i < count; ++i) {
        const Corner& corner = corners[i];
        SDL_Color tint = {product(corner.color.r, color.r), product(corner.color.g, color.g),
                          product(corner.color.b, color.b), product(corner.opacity, opacity)};
        corners_.push_back({toPixels(corner.place),
                            tint,
                            {static_cast<float>(corner.texturePixel.x) * across,
                             static_cast<float>(corner.texturePixel.y) * down}});
        order_.push_back(first + static_cast<int>(i));
    }
}

void SdlCanvas::rectangle(Rect place) {
    Vec2 lowerLeft = {place.x, place.y}, upperRight = {place.x + place.width, place.y + place.height};
    Corner a = {lowerLeft, {}, {}}, b = {{upperRight.x, lowerLeft.y}, {}, {}}, c = {upperRight, {}, {}},
           d = {{lowerLeft.x, upperRight.y}, {}, {}};
    Corner corners[] = {a, b, c, a, c, d};
    triangles(nullptr, corners, std::size(corners));
}

void SdlCanvas::flush() {
    if (order_.empty()) return;
    SDL_BlendMode mode = blend_ == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
    if (uploaded_)
        SDL_SetTextureBlendMode(uploaded_, mode);
    else
        SDL_SetRenderDrawBlendMode(renderer_, mode);
    SDL_RenderGeometry(renderer_, uploaded_, corners_.data(), static_cast<int>(corners_.size()), order_.data(),
                       static_cast<int>(order_.size()));
    corners_.clear();
    order_.clear();
}

Rect SdlCanvas::around(Rect rect) const {
    double right = rect.x + rect.width, top = rect.y + rect.height;
    double left = HUGE_VAL, upper = HUGE_VAL, far = -HUGE_VAL, lower = -HUGE_VAL;
    for (Vec2 corner : {Vec2{rect.x, rect.y}, Vec2{right, rect.y}, Vec2{right, top}, Vec2{rect.x, top}}) {
        SDL_FPoint pixel = toPixels(corner);
        left = std::min<double>(left, pixel.x);
        far = std::max<double>(far, pixel.x);
        upper = std::min<double>(upper, pixel.y);
        lower = std::max<double>(lower, pixel.y);
    }
    return {left, upper, far - left, lower - upper};
}

void SdlCanvas::pushClip(Rect rect) {
    Rect outer = clips_.back(), inner = around(rect);
    double left = std::max(outer.x, inner.x), upper = std::max(outer.y, inner.y);
    double right = std::min(outer.x + outer.width, inner.x + inner.width);
    double lower = std::min(outer.y + outer.height, inner.y + inner.height);
    clips_.push_back({left, upper, std::max(0.0, right - left), std::max(0.0, lower - upper)});
    applyClip();
}

void SdlCanvas::popClip() {
    if (clips_.size() > 1) clips_.pop_back();
    applyClip();
}

void SdlCanvas::applyClip() {
    flush();
    const Rect& clip = clips_.back();
    int left = static_cast<int>(std::lround(clip.x)), upper = static_cast<int>(std::lround(clip.y));
    SDL_Rect pixels = {left, upper, static_cast<int>(std::lround(clip.x + clip.width)) - left,
                       static_cast<int>(std::lround(clip.y + clip.height)) - upper};
    SDL_RenderSetClipRect(renderer_, &pixels);
}

bool SdlCanvas::hides(Rect rect) const {
    Rect clip = clips_.back(), box = around(rect);
    return box.x >= clip.x + clip.width || box.x + box.width <= clip.x || box.y >= clip.y + clip.height ||
           box.y + box.height <= clip.y;
}
