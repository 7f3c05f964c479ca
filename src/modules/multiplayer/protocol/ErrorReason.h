#pragma once

#include "engine/base/Reflect.h"

namespace quillora::multiplayer {

/// Why an exchange with a server has failed.
enum class ErrorReason {
    None,  ///< it hasn't; also when the queue gives no reason
    Abort,
    Unknown,  ///< the server has refused for a reason that the command doesn't know
    DownloadHandlerDisposed,
    TimeOut,
    NoInternet,
    ResponseCode,
    ConnectionError,
    DataProcessingError,
    InvalidHeaders,
    InvalidResponseData,
    // The server's refusals.
    NoAvailableLevels,
    FoundActiveGame,
    GameNotFound,
    WrongQaid,
    InviteCodeNotFound,
    FinishedGameAlreadyExists
};
ENUM_NAMES(ErrorReason, None, Abort, Unknown, DownloadHandlerDisposed, TimeOut, NoInternet, ResponseCode,
           ConnectionError, DataProcessingError, InvalidHeaders, InvalidResponseData, NoAvailableLevels,
           FoundActiveGame, GameNotFound, WrongQaid, InviteCodeNotFound, FinishedGameAlreadyExists)

/// It may go better in a while.
constexpr bool IsNetworkError(ErrorReason reason) {
    return reason == ErrorReason::TimeOut || reason == ErrorReason::NoInternet ||
           reason == ErrorReason::ConnectionError;
}

}  // namespace quillora::multiplayer
