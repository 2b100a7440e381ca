#include "art/sound/Mp3.h"
#include "art/Saving.h"
#include "art/sound/Tone.h"

#include <algorithm>
#include <cstdint>
#include <lame/lame.h>
#include <memory>
#include <stdexcept>

namespace {
using Bytes = std::vector<unsigned char>;

// The checksum at the end of the information frame.
uint16_t checksum(const unsigned char* data, size_t count) {
    uint16_t crc = 0;
    for (size_t i = 0; i < count; i++) {
        crc ^= data[i];
        for (int bit = 0; bit < 8; bit++) crc = uint16_t(crc & 1 ? crc >> 1 ^ 0xa001 : crc >> 1);
    }
    return crc;
}

// Tells the decoder to leave out `before` and `after` more samples than the encoder has added.
void trim(Bytes& info, int before, int after) {
    const std::string mark = "LAME";
    auto found = std::search(info.begin(), info.end(), mark.begin(), mark.end());
    if (info.end() - found < 36) throw std::runtime_error("the encoder wrote no information frame");
    unsigned char* at = &*found + 21;
    int delay = (at[0] << 4 | at[1] >> 4) + before, padding = ((at[1] & 15) << 8 | at[2]) + after;
    at[0] = uint8_t(delay >> 4), at[1] = uint8_t(delay << 4 | padding >> 8), at[2] = uint8_t(padding);
    unsigned char* end = &*found + 34;
    uint16_t crc = checksum(info.data(), size_t(end - info.data()));
    end[0] = uint8_t(crc >> 8), end[1] = uint8_t(crc);
}
} // namespace

void saveMp3(const std::string& file, const Sound& sound) {
    // A loop is written with what comes before and after it, for the encoder blurs the ends of what it is
    // given.
    constexpr int Context = 1152;
    long n = long(sound.left.size()), around = sound.loop ? Context : 0;
    std::vector<float> left, right;
    for (long i = -around; i < n + around; i++) {
        left.push_back(float(sound.left[size_t((i + n) % n)]));
        right.push_back(float(sound.right[size_t((i + n) % n)]));
    }

    std::unique_ptr<lame_global_flags, int (*)(lame_global_flags*)> lame(lame_init(), lame_close);
    lame_set_in_samplerate(lame.get(), tone::Rate);
    lame_set_num_channels(lame.get(), 2);
    lame_set_mode(lame.get(), JOINT_STEREO);
    lame_set_VBR(lame.get(), vbr_mtrh);
    lame_set_VBR_quality(lame.get(), sound.loop ? 4.5f : 5.5f);
    lame_set_write_id3tag_automatic(lame.get(), 0);
    lame_set_bWriteVbrTag(lame.get(), 1);
    if (lame_init_params(lame.get()) < 0) throw std::runtime_error("the mp3 encoder does not start");
    Bytes data(left.size() * 5 / 4 + 16384);
    int count = lame_encode_buffer_ieee_float(lame.get(), left.data(), right.data(), int(left.size()),
                                              data.data(), int(data.size()));
    if (count >= 0) {
        int rest = lame_encode_flush(lame.get(), data.data() + count, int(data.size()) - count);
        count = rest < 0 ? rest : count + rest;
    }
    if (count < 0) throw std::runtime_error("the mp3 encoder failed");
    data.resize(size_t(count));
    Bytes info(lame_get_lametag_frame(lame.get(), nullptr, 0));
    lame_get_lametag_frame(lame.get(), info.data(), info.size());
    if (around > 0) trim(info, Context, Context);
    std::copy(info.begin(), info.end(), data.begin()); // in the place that was kept for it

    saveWhole(file, {reinterpret_cast<const char*>(data.data()), data.size()});
}
