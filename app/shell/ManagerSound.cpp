#include "shell/ManagerSound.h"

#include "engine/services/Files.h"

#include <optional>
#include <string>

namespace {

std::string switchFile() {
    return Files::writableFolder() + "sound";
}

/// Read from the file on first use.
std::optional<bool> enabled;

} // namespace

void ManagerSound::playMusic(std::string_view name, bool loop) {
    if (soundEnable()) Audio::playMusic("music/" + std::string(name) + ".mp3", loop);
}

void ManagerSound::stopMusic() {
    Audio::stopMusic();
}

void ManagerSound::setMusicVolume(double volume) {
    Audio::setMusicVolume(volume);
}

Audio::SoundId ManagerSound::playSound(std::string_view name, bool loop) {
    if (name.empty() || !soundEnable()) return 0;
    return Audio::playSound("sound/" + std::string(name) + ".mp3", loop);
}

void ManagerSound::playNormalButtonSound() {
    playSound("ui_click_button");
}

void ManagerSound::playPageButtonSound() {
    playSound("ui_page_change");
}

void ManagerSound::playResult(bool win) {
    playMusic(win ? "win" : "lose", false);
}

void ManagerSound::playBattle(int site) {
    playMusic(site >= 3 && site <= 5 ? "m1" : "m2", true);
}

void ManagerSound::playCall(int lordId) {
    playSound(lordId == 3 ? "call_b" : "call_a");
}

void ManagerSound::playBufSound(int buffId) {
    auto between = [buffId](int first, int last) { return first <= buffId && buffId <= last; };
    if (between(4, 9) || between(22, 27)) playSound("buf3");
    if (between(10, 15) || between(28, 33)) playSound("buf4");
    if (buffId == 18) playSound("buf1");
    if (buffId == 19 || buffId == 44) playSound("buf2");
}

bool ManagerSound::soundEnable() {
    if (!enabled) enabled = Files::read(switchFile()).value_or("1") == "1";
    return *enabled;
}

void ManagerSound::setSoundEnable(bool on) {
    enabled = on;
    if (!on) stopMusic();
    Files::write(switchFile(), on ? "1" : "0");
}
