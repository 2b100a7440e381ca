#include "engine/pictures/Texture.h"

#include "engine/services/Files.h"
#include "engine/services/Integrity.h"
#include "engine/services/Log.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <unordered_map>

namespace {

SDL_Renderer* currentRenderer = nullptr;
/// Counts renderers: a texture uploaded to an earlier one went with it.
int rendererNumber = 0;

SDL_Surface* decode(const std::string& bytes) {
    if (!pictureSize(bytes)) {
        SDL_SetError("no whole PNG or JPEG, or too large");
        return nullptr;
    }
    SDL_Surface* read = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    if (!read) return nullptr;
    SDL_Surface* surface = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(read);
    return surface;
}

/// Gives transparent pixels the colour of their neighbours: drawn between pixels, black ones would leave a dark
/// rim.
void spreadColors(SDL_Surface* surface) {
    constexpr uint32_t Alpha = 0xff000000;
    auto row = [&](int y) {
        return reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(surface->pixels) + y * surface->pitch);
    };
    for (int y = 0; y < surface->h; ++y) {
        uint32_t* pixels = row(y);
        for (int x = 0; x < surface->w; ++x) {
            if (pixels[x] & Alpha) continue;
            uint32_t neighbour = 0;
            if (x > 0 && pixels[x - 1] & Alpha)
                neighbour = pixels[x - 1];
            else if (x + 1 < surface->w && pixels[x + 1] & Alpha)
                neighbour = pixels[x + 1];
            else if (y > 0 && row(y - 1)[x] & Alpha)
                neighbour = row(y - 1)[x];
            else if (y + 1 < surface->h && row(y + 1)[x] & Alpha)
                neighbour = row(y + 1)[x];
            pixels[x] = neighbour & ~Alpha;
        }
    }
}

void makeGrey(SDL_Surface* surface) {
    for (int y = 0; y < surface->h; ++y) {
        auto* pixels = reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(surface->pixels) + y * surface->pitch);
        for (int x = 0; x < surface->w; ++x) {
            uint32_t p = pixels[x];
            uint32_t light = (77 * (p >> 16 & 255) + 151 * (p >> 8 & 255) + 28 * (p & 255)) >> 8;
            pixels[x] = (p & 0xff000000) | light << 16 | light << 8 | light;
        }
    }
}

} // namespace

Texture::Texture(std::string name, int width, int height)
    : name_(std::move(name))
    , width_(width)
    , height_(height) {}

Texture::~Texture() {
    if (uploaded_ && renderer_ == rendererNumber) SDL_DestroyTexture(uploaded_);
    SDL_FreeSurface(pixels_);
}

SDL_Surface* Texture::readPixels() const {
    if (pixels_) return SDL_DuplicateSurface(pixels_);
    std::optional<std::string> bytes = Files::read(name_);
    SDL_Surface* surface = bytes ? decode(*bytes) : nullptr;
    if (surface) spreadColors(surface);
    return surface;
}

SDL_Texture* Texture::uploaded() const {
    if (renderer_ == rendererNumber) return uploaded_;
    renderer_ = rendererNumber;
    uploaded_ = nullptr;
    if (!currentRenderer) return nullptr;

    SDL_Surface* surface = readPixels();
    if (surface && isGrey_) makeGrey(surface);
    if (surface) uploaded_ = SDL_CreateTextureFromSurface(currentRenderer, surface);
    SDL_FreeSurface(surface);
    if (uploaded_)
        SDL_SetTextureScaleMode(uploaded_, SDL_ScaleModeLinear);
    else
        Log::errorOnce("Picture can't be shown: " + name_ + " (" + SDL_GetError() + ")");
    return uploaded_;
}

std::shared_ptr<const Texture> Texture::grey() const {
    if (!grey_) {
        std::shared_ptr<Texture> copy(new Texture(name_, width_, height_));
        copy->isGrey_ = true;
        if (pixels_) copy->pixels_ = SDL_DuplicateSurface(pixels_);
        grey_ = copy;
    }
    return grey_;
}

std::shared_ptr<Texture> Texture::fromSurface(SDL_Surface* surface) {
    std::shared_ptr<Texture> texture(new Texture({}, surface->w, surface->h));
    texture->pixels_ = surface;
    return texture;
}

void Texture::write(SDL_Surface* surface, int x, int y) {
    SDL_Rect place = {x, y, surface->w, surface->h};
    SDL_SetSurfaceBlendMode(surface, SDL_BLENDMODE_NONE);
    SDL_BlitSurface(surface, nullptr, pixels_, &place);
    if (!uploaded_ || renderer_ != rendererNumber || place.w <= 0 || place.h <= 0) return;
    const auto* pixels = static_cast<const uint8_t*>(pixels_->pixels) + place.y * pixels_->pitch + place.x * 4;
    SDL_UpdateTexture(uploaded_, &place, pixels, pixels_->pitch);
}

/// What has been loaded. A picture let go of stays known as long as somebody shows it, and is then shared
/// again.
struct TextureFiles {
    struct Entry {
        TexturePtr kept;
        std::weak_ptr<const Texture> shown;
    };
    std::unordered_map<std::string, Entry> entries;

    TextureFiles() { Files::whenReplaced(Textures::forget); }

    static TextureFiles& get() {
        static TextureFiles files;
        return files;
    }

    static TexturePtr read(const std::string& file) {
        std::optional<std::string> bytes = Files::read(file);
        if (!bytes) {
            Log::errorOnce("Picture missing: " + file);
            return nullptr;
        }
        // Decoding all pictures would cost a run without window most of its time.
        std::optional<PictureSize> size = pictureSize(*bytes);
        if (!size) {
            Log::errorOnce("Not a picture: " + file);
            return nullptr;
        }
        TexturePtr texture(new Texture(file, size->width, size->height));
        if (currentRenderer && !texture->uploaded()) return nullptr;
        return texture;
    }
};

TexturePtr Textures::load(const std::string& file) {
    if (file.empty()) return nullptr;
    TextureFiles::Entry& entry = TextureFiles::get().entries[file];
    if (entry.kept) return entry.kept;
    entry.kept = entry.shown.lock();
    if (!entry.kept) entry.kept = TextureFiles::read(file);
    entry.shown = entry.kept;
    return entry.kept;
}

void Textures::unload(const std::string& file) {
    auto found = TextureFiles::get().entries.find(file);
    if (found != TextureFiles::get().entries.end()) found->second.kept.reset();
}

void Textures::purge() {
    for (auto& [file, entry] : TextureFiles::get().entries) entry.kept.reset();
}

void Textures::forget() {
    TextureFiles::get().entries.clear();
}

void Textures::setRenderer(SDL_Renderer* renderer) {
    currentRenderer = renderer;
    ++rendererNumber;
}
