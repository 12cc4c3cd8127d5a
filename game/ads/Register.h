#pragma once

namespace ads {

/// Once in an app: answers what other features ask of videos, the ladder and the free claim.
void Register();

}
