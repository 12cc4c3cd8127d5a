#include "game/backend/Refusal.h"

#include "game/api/GenericErrorParam.h"
#include "game/backend/Call.h"

namespace backend {

// No list unless there is something in it: some callers read the answer as a map of texts.
WebResponse Refusal::ToAnswer() const {
    Json body = Json().Set("httpStatusCode", status).Set("errorCode", errorCode).Set("detail", detail);
    if (!field.empty())
        body.Set("invalidParams",
                 ToJson(std::vector{api::InvalidParam{.errorCode = errorCode, .field = field, .detail = detail}}));
    WebResponse answer = Reply(body);
    answer.status = status;
    return answer;
}

}
