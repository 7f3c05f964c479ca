/*
 * Turns a failed response into a decision on the next request, and keeps its code and a filtered
 * message for the headers of later ones. A retry ladder, shared by all failures, supplies the
 * waits; a success, or an error from 400 to 599 that follows the plan, starts it anew.
 */
#include "modules/tournaments/backend/BackendErrorResponseController.h"

#include "core/extensions/Unicode.h"
#include "modules/tournaments/Constants.h"
#include "modules/tournaments/backend/Request.h"

namespace quillora::tournaments {

namespace {

/// No more of what a server writes goes into a header than letters, digits and spaces.
std::string MessageOf(const std::string& text) {
    constexpr std::size_t Longest = 256;
    const std::u16string letters = extensions::ToUtf16(text);
    // The round trip through UTF-16 exposes broken UTF-8: where it doesn't give back the same
    // bytes, the message is dropped whole.
    if (extensions::ToUtf8(letters) != text) {
        Module.ReportFailure("string_serializer", modules::FailureReason::parse_error, "last_error_data", "No UTF-8");
        return "";
    }
    std::string message;
    // The cut comes before the filter, so the result may be shorter than 256. "No game: 5" becomes
    // "No game 5".
    for (const char16_t letter : letters.substr(0, Longest))
        if (letter < 128 && (std::isalnum(letter) || letter == ' ')) message += static_cast<char>(letter);
    return message;
}

}  // namespace

BackendErrorResponseController::Decision BackendErrorResponseController::RegisterFail(
    const net::WebRequestResponse& response) {
    constexpr int NoAnswer = 0, BadGateway = 502, GatewayTimeout = 504;
    const auto code = ResponseHeaders::Number(response.Headers, ResponseHeaders::ResponseCode);
    if (!code) return {Next::AsPlanned};
    SetLastErrorData(static_cast<int>(*code), response.Bytes);
    if (*code == NoAnswer || *code == BadGateway || *code == GatewayTimeout) return Climb();
    if (!ResponseHeaders::Number(response.Headers, ResponseHeaders::UpdateTime)) {
        _ladder.GoToLast();
        return Climb();
    }
    // A code such as 200 or 302 with an update time ends the automatic requests, whereas 500 with
    // one follows the plan.
    if (*code < 400 || *code > 599) return {Next::Never};
    _ladder.Reset();
    return {Next::AsPlanned};
}

BackendErrorResponseController::Decision BackendErrorResponseController::Climb() {
    const auto wait = _ladder.Climb();
    return wait ? Decision{Next::After, *wait} : Decision{Next::Never};
}

void BackendErrorResponseController::RegisterSuccess() {
    _ladder.Reset();
    // BuildHeaders sends an error only for codes above 0, so -1 is enough to silence the old
    // message too.
    _lastErrorCode = -1;
}

void BackendErrorResponseController::SetLastErrorData(int code, const net::WebRequestResponse::ByteArray& message) {
    _lastErrorCode = code;
    if (!message.empty())
        _lastErrorMessage = MessageOf({reinterpret_cast<const char*>(message.data()), message.size()});
}

}  // namespace quillora::tournaments
