#pragma once

namespace rewards {

/// Registers the pager of a loot box's contents, with its six kinds of pages.
void RegisterPageTemplates();

}
