#pragma once

#include "engine/world/Geometry.h"

#include <memory>
#include <string>

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

/// A picture in memory, shared by all that show it. Known by its size at once; the pixels are read when there
/// is something to draw on.
class Texture {
public:
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    /// The file it was read from; empty for one made in memory.
    const std::string& name() const { return name_; }

    /// The same picture in grey, made once.
    std::shared_ptr<const Texture> grey() const;

    /// A picture made in memory; takes the surface over.
    static std::shared_ptr<Texture> fromSurface(SDL_Surface* surface);
    /// Draws a surface into a texture that was made in memory.
    void write(SDL_Surface* surface, int x, int y);
    /// What the present renderer draws with; nothing when the picture turns out broken.
    SDL_Texture* uploaded() const;

private:
    friend struct TextureFiles;
    Texture(std::string name, int width, int height);
    /// The pixels, read from the file where they aren't kept; the caller frees them.
    SDL_Surface* readPixels() const;

    std::string name_;
    int width_;
    int height_;
    bool isGrey_ = false;
    /// Kept only by pictures made in memory.
    SDL_Surface* pixels_ = nullptr;
    mutable SDL_Texture* uploaded_ = nullptr;
    mutable int renderer_ = 0;
    mutable std::shared_ptr<const Texture> grey_;
};

using TexturePtr = std::shared_ptr<const Texture>;

/// Pictures by file name. The format is told from the contents, so any ending will do.
namespace Textures {

/// Nothing when the file is missing or no picture; the log says so once. Loading twice is free.
TexturePtr load(const std::string& file);
/// Lets go of a picture; who shows it keeps it.
void unload(const std::string& file);
/// Lets go of every picture that nobody shows.
void purge();
/// Forgets all pictures, so that changed files show: the next load reads anew.
void forget();
/// Told by the window: the renderer that draws from now on, or nothing before it goes.
void setRenderer(SDL_Renderer* renderer);

} // namespace Textures
