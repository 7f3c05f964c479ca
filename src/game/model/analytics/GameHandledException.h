/*
 * Describes a failure that was caught and handled, ready to be logged as text or sent to
 * analytics. A record is filled by one of the constructors, from a ready message or from an
 * exception, which is summarised at once so that the record does not refer to it later.
 * SendGameHandledException then passes its parts on, unless the record still equals a default one.
 */
#pragma once

#include <exception>
#include <optional>
#include <string>

#include "engine/base/Reflect.h"

namespace quillora::game {

// Analytics receives these names as text through engine::enumName, so renaming one changes what is
// reported.
enum class GameHandledExceptionReason {
    no_data,
    invalid_value,
    converting_exception,
    no_file,
    read_exception,
    write_exception,
    download_error,
    invalid_usage,
    threading_exception,
    logic_error
};
ENUM_NAMES(GameHandledExceptionReason, no_data, invalid_value, converting_exception, no_file, read_exception,
           write_exception, download_error, invalid_usage, threading_exception, logic_error)

/// The error's class and text and the place that threw it, in one line.
std::string GetExceptionSummary(const std::exception& error, std::size_t maxLength);

/// A failure that the game has survived.
struct GameHandledExceptionData {
    std::optional<std::string> Source;
    GameHandledExceptionReason Reason = GameHandledExceptionReason::no_data;
    std::optional<std::string> Obj, Message;

    GameHandledExceptionData() = default;
    GameHandledExceptionData(std::string source, GameHandledExceptionReason reason, std::string message)
        : Source(std::move(source)), Reason(reason), Message(std::move(message)) {}
    GameHandledExceptionData(std::string source, GameHandledExceptionReason reason, std::string obj,
                             std::string message)
        : Source(std::move(source)), Reason(reason), Obj(std::move(obj)), Message(std::move(message)) {}
    GameHandledExceptionData(std::string source, GameHandledExceptionReason reason, const std::exception& error)
        : GameHandledExceptionData(std::move(source), reason, Summary(error)) {}
    GameHandledExceptionData(std::string source, GameHandledExceptionReason reason, std::string obj,
                             const std::exception& error)
        : GameHandledExceptionData(std::move(source), reason, std::move(obj), Summary(error)) {}

    // Compares all four fields with a default record. An empty string in Source already counts as
    // content, so a record made by any constructor with arguments is not empty.
    bool IsEmpty() const { return *this == GameHandledExceptionData(); }
    friend bool operator==(const GameHandledExceptionData&, const GameHandledExceptionData&) = default;
    std::string ToString() const;

private:
    // The limit of 128 bytes holds only for messages made from exceptions; a message given as a
    // string is kept in full.
    static std::string Summary(const std::exception& error) { return GetExceptionSummary(error, 128); }
};

/// Tells analytics. Nothing is sent for an empty one.
void SendGameHandledException(const GameHandledExceptionData& data);

}  // namespace quillora::game
