/*
 * Describes why an operation failed, as small objects that a handler receives through one
 * interface. The caller fills the type that fits the cause and passes it to a `FallbackDelegate`;
 * the handler tells the kinds apart by `Code()` and can log `ToString()`. The delegate gets only a
 * reference, so a handler that keeps the data makes its own copy.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace quillora::core {

/// Why an operation could not deliver.
enum class FallbackReason {
    // No type below reports this value.
    None = 0,
    Storage = 10001,
    Network = 10002,
    Exception = 10003,
    Message = 10004,
    Server = 10005
};

class IFallbackData {
public:
    virtual ~IFallbackData() = default;
    virtual int Code() const = 0;
    /// One line for reports; texts stand in it as they are.
    virtual std::string ToString() const = 0;
};
using FallbackDelegate = std::function<void(const IFallbackData&)>;

struct StorageFallbackData : IFallbackData {
    // Both sizes have the same type, so the compiler does not notice when they are swapped: the
    // required one comes first.
    StorageFallbackData(std::int64_t required, std::int64_t available)
        : RequiredStorageSpace(required), AvailableSpace(available) {}
    int Code() const override { return static_cast<int>(FallbackReason::Storage); }
    std::string ToString() const override;

    std::int64_t RequiredStorageSpace, AvailableSpace;
};

struct NetworkFallbackData : IFallbackData {
    int Code() const override { return static_cast<int>(FallbackReason::Network); }
    std::string ToString() const override;
};

struct ExceptionFallbackData : IFallbackData {
    // Copies the message, since the text behind `what()` goes with the exception.
    explicit ExceptionFallbackData(const std::exception& error) : Exception(error.what()) {}
    int Code() const override { return static_cast<int>(FallbackReason::Exception); }
    std::string ToString() const override;

    std::string Exception;
};

struct MessageFallbackData : IFallbackData {
    explicit MessageFallbackData(std::string message) : Message(std::move(message)) {}
    int Code() const override { return static_cast<int>(FallbackReason::Message); }
    std::string ToString() const override;

    std::string Message;
};

struct ServerFallbackData : IFallbackData {
    ServerFallbackData(std::string url, int serverCode, std::string message)
        : Url(std::move(url)), ServerCode(serverCode), Message(std::move(message)) {}
    int Code() const override { return static_cast<int>(FallbackReason::Server); }
    std::string ToString() const override;

    std::string Url;
    int ServerCode;
    std::string Message;
};

}  // namespace quillora::core
