#pragma once

#include <string>

#include "game/bi/StrellBiParameterConstants.h"

namespace bi {

/// One event for analytics: a name and numbered parameters. It can be sent again, with other parameters as well.
///
///     class ShareBi : public BiEvent {
///     public:
///         ShareBi(const std::string& code, int friends) : BiEvent("share") {
///             strParams = {{Str0, StrellBiConstants::BI_CLICK}, {Str1, code}};
///             intParams = {{Int0, friends}};
///         }
///     };
///     ShareBi("AB12", 3).Send();
///
/// or, for one that occurs once:
///
///     BiEvent("client_log", {{Str0, "connection"}, {Str1, status}}).Send();
class BiEvent {
public:
    explicit BiEvent(std::string eventName, StrParams strParams = {}, IntParams intParams = {},
                     FloatParams floatParams = {});

    StrParams strParams;
    IntParams intParams;
    FloatParams floatParams;
    std::string eventName;

    void Send() const;
    /// Drops the parameters.
    void Dispose();
};

}
