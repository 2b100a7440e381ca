#include "engine/pictures/SdlCanvas.h"

#include "engine/pictures/Texture.h"
#include "engine/world/Screen.h"

#include <algorithm>
#include <cmath>

namespace {

bool isSoftware(SDL_Renderer* renderer) {
    SDL_RendererInfo info = {};
    SDL_GetRendererInfo(renderer, &info);
    return info.flags & SDL_RENDERER_SOFTWARE;
}

SDL_BlendMode mode(Blend blend) {
    return blend == Blend::Add ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND;
}

/// Between the nearest pixels, so that neighbours meet.
SDL_Rect rounded(Rect rect) {
    int left = static_cast<int>(std::lround(rect.x)), upper = static_cast<int>(std::lround(rect.y));
    return {left, upper, static_cast<int>(std::lround(rect.x + rect.width)) - left,
            static_cast<int>(std::lround(rect.y + rect.height)) - upper};
}

uint8_t product(uint8_t a, int b) {
    return static_cast<uint8_t>((a * b + 127) / 255);
}

} // namespace

SdlCanvas::SdlCanvas(SDL_Renderer* renderer)
    : renderer_(renderer)
    , software_(isSoftware(renderer))
    , scale_(Screen::scale())
    , height_(Screen::pixels().height) {
    clips_.push_back({0, 0, Screen::pixels().width, Screen::pixels().height});
}

SdlCanvas::~SdlCanvas() {
    flush();
    SDL_RenderSetClipRect(renderer_, nullptr);
}

SDL_FPoint SdlCanvas::toPixels(Vec2 point) const {
    double x = transform.tx * scale_, y = transform.ty * scale_;
    // A picture shown pixel by pixel starts on a whole one, or it would blur.
    if (std::abs(transform.a * scale_) == 1 && std::abs(transform.d * scale_) == 1) {
        x = std::round(x);
        y = std::round(y);
    }
    x += (transform.a * point.x + transform.c * point.y) * scale_;
    y += (transform.b * point.x + transform.d * point.y) * scale_;
    return {static_cast<float>(x), static_cast<float>(height_ - y)};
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
    if (clips_.size() > 1 && hides(place)) return;
    if (!begin(&texture, blend)) return;
    if (uprightOnSoftware() && place.width > 0) {
        flush();
        int left = static_cast<int>(part.x), upper = static_cast<int>(part.y);
        SDL_Rect from = {left, upper, static_cast<int>(std::ceil(part.x + part.width)) - left,
                         static_cast<int>(std::ceil(part.y + part.height)) - upper};
        SDL_Rect to = onPixels(place);
        SDL_SetTextureBlendMode(uploaded_, mode(blend));
        SDL_SetTextureColorMod(uploaded_, color.r, color.g, color.b);
        SDL_SetTextureAlphaMod(uploaded_, static_cast<uint8_t>(opacity));
        SDL_RenderCopy(renderer_, uploaded_, &from, &to);
        // Triangles bring their own colours.
        SDL_SetTextureColorMod(uploaded_, 255, 255, 255);
        SDL_SetTextureAlphaMod(uploaded_, 255);
        return;
    }
    if (overflows(part, place)) {
        // In four quarters, of those that can be seen. A part beyond the picture would be cut without end.
        bool isThere = part.x + part.width < texture.width() + 1 && part.y + part.height < texture.height() + 1;
        if (!isThere || hides(place)) return;
        part.width /= 2, part.height /= 2, place.width /= 2, place.height /= 2;
        for (double x : {0.0, 1.0})
            for (double y : {0.0, 1.0})
                picture(
                    texture, {part.x + x * part.width, part.y + (1 - y) * part.height, part.width, part.height},
                    {place.x + x * place.width, place.y + y * place.height, place.width, place.height}, blend);
        return;
    }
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

bool SdlCanvas::overflows(Rect part, Rect place) const {
    constexpr double Most = INT32_MAX / 5; // it counts in half pixels, and in both directions
    if (!software_) return false;
    double turned = std::abs(transform.a * transform.d - transform.b * transform.c) * scale_ * scale_;
    double pixels = turned * std::abs(place.width * place.height);
    return pixels * std::max(part.x + part.width, part.y + part.height) > Most;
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
    if (uprightOnSoftware() && begin(nullptr, Blend::Normal)) {
        flush();
        SDL_Rect pixels = onPixels(place);
        SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
        SDL_SetRenderDrawColor(renderer_, color.r, color.g, color.b, static_cast<uint8_t>(opacity));
        SDL_RenderFillRect(renderer_, &pixels);
        return;
    }
    Vec2 lowerLeft = {place.x, place.y}, upperRight = {place.x + place.width, place.y + place.height};
    Corner a = {lowerLeft, {}, {}}, b = {{upperRight.x, lowerLeft.y}, {}, {}}, c = {upperRight, {}, {}},
           d = {{lowerLeft.x, upperRight.y}, {}, {}};
    Corner corners[] = {a, b, c, a, c, d};
    triangles(nullptr, corners, std::size(corners));
}

void SdlCanvas::flush() {
    if (order_.empty()) return;
    if (uploaded_)
        SDL_SetTextureBlendMode(uploaded_, mode(blend_));
    else
        SDL_SetRenderDrawBlendMode(renderer_, mode(blend_));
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
    SDL_Rect pixels = rounded(clips_.back());
    SDL_RenderSetClipRect(renderer_, &pixels);
}

SDL_Rect SdlCanvas::onPixels(Rect place) const {
    return rounded(around(place));
}

bool SdlCanvas::hides(Rect rect) const {
    Rect clip = clips_.back(), box = around(rect);
    return box.x >= clip.x + clip.width || box.x + box.width <= clip.x || box.y >= clip.y + clip.height ||
           box.y + box.height <= clip.y;
}
