/*
 * Sets the default factory behind StreamingClient::Make, which builds a new
 * WebSocketStreamingClient on each call.
 */
#include "engine/stream/StreamingClient.h"

#include "engine/stream/WebSocketStreamingClient.h"

namespace engine {

using Maker = std::function<std::shared_ptr<StreamingClient>()>;

Global<Maker> StreamingClient::Make{[] { return Maker([] { return std::make_shared<WebSocketStreamingClient>(); }); }};

}
