#pragma once

#include "engine/pictures/Texture.h"
#include "engine/world/Geometry.h"

#include <string>
#include <string_view>
#include <vector>

/// A part of a texture, in its pixels from the upper left. Reads as false when there is no picture.
struct Frame {
    TexturePtr texture;
    Rect part;

    explicit operator bool() const { return texture != nullptr; }
    Size size() const { return {part.width, part.height}; }
};

/// Pictures by name: frames of the atlases that were loaded, else whole files.
namespace Frames {

/// Adds the frames of an atlas. The list is JSON, a frame a line in pixels from the upper left:
/// `{"frames":{"loading01.png":[x,y,width,height], ...}}`. Without a picture's name, the picture is the file
/// beside the list that ends in ".png". False when either is missing or broken.
bool load(const std::string& listFile, std::string pictureFile = {});
/// Forgets the frames of an atlas; who shows one keeps it.
void unload(const std::string& listFile);
void forget();

/// The frame of that name, else the picture file of that name, else nothing.
Frame find(const std::string& name);
/// Frames by a pattern with a number, "loading%02d.png", from 1 to the first that is missing.
std::vector<Frame> series(std::string_view pattern);

/// What a frame list says, for others who read such files.
std::vector<std::pair<std::string, Rect>> readList(const std::string& listFile);

} // namespace Frames
