/*
 * Turns a parse failure and JSON that is no object into the same empty result, so callers needn't
 * catch `JsonError`.
 */
#include "engine/stream/StreamFrame.h"

namespace engine {

std::optional<Json> ReadStreamFrame(std::string_view text) {
    try {
        Json frame = Json::Parse(text, {.bytes = MaxStreamFrameBytes});
        if (frame.IsObject()) return frame;
    } catch (const JsonError&) {
    }
    return std::nullopt;
}

}
