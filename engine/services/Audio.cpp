#include "engine/services/Audio.h"

#include "engine/services/Files.h"
#include "engine/services/Log.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <array>
#include <cmath>
#include <map>

namespace {

/// Sounds that can be heard at once.
constexpr int Channels = 32;

/// Milliseconds in which a sound that begins again would only double the first.
constexpr Uint32 Together = 45;

struct State {
    bool open = false;
    std::string musicName;
    bool musicLoops = false;
    double musicVolume = 1;
    Mix_Music* music = nullptr;
    std::map<std::string, Mix_Chunk*> sounds;
    std::array<Audio::SoundId, Channels> playing{};
    std::array<Uint32, Channels> since{};
    Audio::SoundId lastId = 0;
};

State& state() {
    static State theState;
    return theState;
}

int mixerVolume(double volume) {
    return static_cast<int>(std::lround(volume * MIX_MAX_VOLUME));
}

void freeMusic() {
    if (state().music) Mix_FreeMusic(state().music);
    state().music = nullptr;
}

/// Read once and kept, missing ones too.
Mix_Chunk* sound(const std::string& name) {
    auto [entry, isNew] = state().sounds.try_emplace(name, nullptr);
    if (!isNew) return entry->second;
    auto path = Files::fullPath(name);
    entry->second = path ? Mix_LoadWAV(path->c_str()) : nullptr;
    if (!entry->second) Log::detail("no sound " + name);
    return entry->second;
}

void forgetSounds() {
    if (state().open) Mix_HaltChannel(-1);
    for (auto& [name, chunk] : state().sounds) Mix_FreeChunk(chunk);
    state().sounds.clear();
}

/// The channel of a sound that still plays, or -1.
int channel(Audio::SoundId id) {
    for (int i = 0; state().open && i < Channels; ++i)
        if (state().playing[static_cast<size_t>(i)] == id && Mix_Playing(i)) return i;
    return -1;
}

bool hasJustBegun(const Mix_Chunk* chunk) {
    for (int i = 0; i < Channels; ++i)
        if (Mix_Playing(i) && Mix_GetChunk(i) == chunk &&
            SDL_GetTicks() - state().since[static_cast<size_t>(i)] < Together)
            return true;
    return false;
}

void letGo() {
    forgetSounds();
    freeMusic();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    state().open = false;
}

} // namespace

void Audio::open() {
    if (state().open) return;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0)
        return Log::info("No sound device: the game plays without sound");
    static const bool listening = (Files::whenReplaced(forgetSounds), true);
    (void)listening;
    Mix_AllocateChannels(Channels);
    Mix_VolumeMusic(mixerVolume(state().musicVolume));
    state().open = true;
}

void Audio::close() {
    if (!state().open) return;
    letGo();
    state() = {};
}

void Audio::reopen() {
    if (!state().open) return;
    letGo();
    open();
    if (!music().empty()) playMusic(std::string(music()), state().musicLoops);
}

void Audio::playMusic(const std::string& name, bool loop) {
    stopMusic();
    state().musicName = name;
    state().musicLoops = loop;
    if (!state().open) return;
    auto path = Files::fullPath(name);
    state().music = path ? Mix_LoadMUS(path->c_str()) : nullptr;
    if (!state().music) return Log::detail("no music " + name);
    Mix_PlayMusic(state().music, loop ? -1 : 1);
}

void Audio::stopMusic() {
    freeMusic();
    state().musicName.clear();
}

void Audio::setMusicVolume(double volume) {
    state().musicVolume = std::fmin(std::fmax(volume, 0), 1);
    if (state().open) Mix_VolumeMusic(mixerVolume(state().musicVolume));
}

const std::string& Audio::music() {
    return state().musicName;
}

Audio::SoundId Audio::playSound(const std::string& name, bool loop) {
    SoundId id = ++state().lastId;
    Mix_Chunk* chunk = state().open ? sound(name) : nullptr;
    // A blow that strikes six at once would be six times as loud, and distorted.
    if (!chunk || (!loop && hasJustBegun(chunk))) return id;
    int used = Mix_PlayChannel(-1, chunk, loop ? -1 : 0);
    if (used < 0) return id;
    state().playing[static_cast<size_t>(used)] = id;
    state().since[static_cast<size_t>(used)] = SDL_GetTicks();
    return id;
}

void Audio::pauseSound(SoundId id) {
    if (int used = channel(id); used >= 0) Mix_Pause(used);
}

void Audio::resumeSound(SoundId id) {
    if (int used = channel(id); used >= 0) Mix_Resume(used);
}

void Audio::stopSound(SoundId id) {
    if (int used = channel(id); used >= 0) Mix_HaltChannel(used);
}
