#pragma once

#include "engine/crypto/Bytes.h"
#include "engine/picture/Png.h"

/// Three pixels wide, two high.
inline engine::Bytes TestPng() { return engine::EncodePng(engine::Bitmap(3, 2, {1, 2, 3, 255})); }

/// One pixel that is black for 0.1 s, then white, over and over.
inline engine::Bytes TestGif() {
    using namespace std::string_literals;
    auto frame = [](char code) { return "!\xF9\x04\0\x0A\0\0\0,\0\0\0\0\x01\0\x01\0\0\x02\x02"s + code + "\x01\0"s; };
    std::string gif = "GIF89a\x01\0\x01\0\x80\0\0\0\0\0\xFF\xFF\xFF"s + "!\xFF\x0BNETSCAPE2.0\x03\x01\0\0\0"s +
                      frame('\x44') + frame('\x4C') + ";";
    return {gif.begin(), gif.end()};
}
