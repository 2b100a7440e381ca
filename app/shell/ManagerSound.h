#pragma once

#include "engine/services/Audio.h"

#include <string_view>

/// Music and sounds by name, under the player's one switch, which outlives the program.
namespace ManagerSound {

inline constexpr double UI_MUSIC_VOLUME = 0.6;

/// "main" plays `music/main.mp3`.
void playMusic(std::string_view name, bool loop);
void stopMusic();
void setMusicVolume(double volume);

/// "ui_get_box" plays `sound/ui_get_box.mp3`; an empty name plays nothing.
Audio::SoundId playSound(std::string_view name, bool loop = false);
void playNormalButtonSound();
void playPageButtonSound();

void playResult(bool win);
/// The music of a battle by its site.
void playBattle(int site);
/// The battle cry of a lord.
void playCall(int lordId);
void playBufSound(int buffId);

bool soundEnable();
/// Off silences the music too; starting it again is up to the caller, who knows which.
void setSoundEnable(bool on);

} // namespace ManagerSound
