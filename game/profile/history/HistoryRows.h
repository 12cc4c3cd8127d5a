#pragma once

#include "game/profile/history/HistoryRow.h"

namespace profile {

/// A row of the kind that fits the entry, in a column, and shows it.
Ref<HistoryRow> MakeHistoryRow(SceneObject& parent, HistoryRow::Entry entry);

}
