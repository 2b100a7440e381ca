#pragma once

#include <SDL.h>

#include <string>

/// A window of its own, so that the game's part of a frame can be told from what the graphics card does.
class Display {
public:
    Display();
    ~Display();
    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;

    SDL_Renderer* renderer() const { return renderer_; }
    /// "opengl", "software"
    std::string name() const;
    /// Draws the running scene, but doesn't show it yet.
    void draw();
    /// One step and one picture, in seconds of the processor. What a graphics card would do isn't counted.
    double frame();

private:
    SDL_Window* window_;
    SDL_Renderer* renderer_;
};

/// Of this thread, in seconds.
double processorTime();
