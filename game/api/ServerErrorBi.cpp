/*
 * Fills one popup event with the details of a failed call and sends it; the status goes as text
 * into both Str9 and Str13, and is "0" when no server answered, in which case Str10 holds the
 * reason instead of a body.
 */
#include "game/api/ServerErrorBi.h"

#include "game/common/remoteconfig/Constant.h"

namespace api {

ServerErrorBi::ServerErrorBi() : BiEvent(Constant::MISC_POPUPS) {}

void ServerErrorBi::SendServerErrorBi(const std::string& apiUrl, const NetworkResponse& response,
                                      const std::string& payloadData, const std::string& triggerSource) {
    std::string code = std::to_string(response.responseCode);
    strParams = {{bi::Str0, Constant::SERVER_FAILURES},
                 {bi::Str1, triggerSource},
                 {bi::Str9, code},
                 {bi::Str10, response.data},
                 {bi::Str11, apiUrl},
                 {bi::Str12, payloadData},
                 {bi::Str13, code}};
    Send();
}

}
