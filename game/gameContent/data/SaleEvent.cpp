/*
 * Turns a sale's schedule into a display status and, as a side effect of being asked, clears the
 * sale's stored data.
 */
#include "game/gameContent/data/SaleEvent.h"

#include "game/core/storage/ReaderWriter.h"

namespace gameContent {

EventDisplayStatus SaleEvent::GetSaleEventStatus() const {
    // With a delay of 0, resultPending never comes up.
    EventDisplayStatus status = repetitions.empty()
                                    ? EventDisplayStatus::concluded
                                    : repetitions.front().GetEventStatus(extraTimeBeforeStart, extraTimeAfterEnd, 0);
    std::string key = std::to_string(id);
    if (status != EventDisplayStatus::live && ReaderWriter::HasData(key)) ReaderWriter::DeleteData(key);
    return status;
}

}
