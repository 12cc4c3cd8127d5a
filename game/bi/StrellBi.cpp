/*
 * Makes a FakeStrellBi the default library, until another is put in Current.
 */
#include "game/bi/StrellBi.h"

#include "game/bi/FakeStrellBi.h"

namespace bi {

constinit Global<std::shared_ptr<StrellBi>> StrellBi::Current{
    []() -> std::shared_ptr<StrellBi> { return std::make_shared<FakeStrellBi>(); }};

}
