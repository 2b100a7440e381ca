#pragma once

struct SDL_Window;
union SDL_Event;

/// Brings to the game what a player's hands do at a window.
namespace Input {

/// Presses, the wheel, keys and what an input method writes.
void take(SDL_Window* window, const SDL_Event& event);
/// Tells the input method where the text is that is written now: beside it stand its choices.
void showPlace(SDL_Window* window);

} // namespace Input
