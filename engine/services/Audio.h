#pragma once

#include <cstdint>
#include <string>

/// One piece of music and any number of sounds. Without a sound device, or for a missing file, there is silence
/// and no error.
namespace Audio {

/// Until it is opened everything is silent.
void open();
void close();
/// The desktop's sound server has ended: most begin anew when somebody calls.
void reopen();

/// Ends the music that plays and starts this one from its beginning.
void playMusic(const std::string& name, bool loop);
void stopMusic();
/// 0 to 1; later music keeps it.
void setMusicVolume(double volume);
/// The name of the music that plays, heard or not; empty when there is none.
const std::string& music();

using SoundId = int64_t;
/// The id is harmless once the sound is over. What is asked for several times at once is heard once.
SoundId playSound(const std::string& name, bool loop = false);
void pauseSound(SoundId id);
void resumeSound(SoundId id);
void stopSound(SoundId id);

} // namespace Audio
