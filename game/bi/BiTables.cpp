/*
 * Writes an event's three parameter maps into one log line, each in the form {name=value,...}; it
 * only reads the event and sends nothing.
 */
#include "game/bi/BiTables.h"

#include "engine/text/Fill.h"
#include "game/common/logging/CustomLogger.h"

namespace bi {

void LogParams(std::string_view tag, std::string_view eventName, const BiEvent& event) {
    CustomLogger::Log(Fill("[{0}] with eventName: {1}, strParams: {2}, intParams: {3}, floatParams: {4}", tag,
                           eventName, DebugText(event.strParams), DebugText(event.intParams),
                           DebugText(event.floatParams)));
}

}
