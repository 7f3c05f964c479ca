#pragma once

#include <functional>

#include "net/Headers.h"
#include "platform/app/INimboAppController.h"

namespace quillora::qgas {

/// What the requests for remote resources say of the device. Nothing is said where a value is empty, or 0.
class IRequestsHeadersProvider {
public:
    virtual ~IRequestsHeadersProvider() = default;
    virtual std::string QAID() const = 0;
    virtual std::string QUID() const = 0;
    virtual int RAM() const = 0;  ///< in megabytes
    virtual std::string Platform() const = 0;
    virtual std::string AppVersion() const = 0;
    virtual std::string ScreenResolution() const = 0;
    virtual std::string Locale() const = 0;
    virtual std::string Status() const = 0;

    REFLECT(IRequestsHeadersProvider, ())
};

/// Which stage of their making resources are asked for.
enum class StatusEnum { unpublished, published, draft, testing };
ENUM_NAMES(StatusEnum, unpublished, published, draft, testing)

class DefaultRequestsHeadersProvider : public engine::Tracked, public IRequestsHeadersProvider {
public:
    /// `getLanguageCode` tells the language that the game speaks at the moment.
    DefaultRequestsHeadersProvider(engine::Ref<platform::INimboAppController> appController,
                                   std::function<std::string()> getLanguageCode)
        : _appController(std::move(appController)), _getLanguageCode(std::move(getLanguageCode)) {}

    std::string QAID() const override { return _appController->Qaid(); }
    std::string QUID() const override { return _appController->Quid(); }
    int RAM() const override;
    std::string Platform() const override { return "android"; }
    std::string AppVersion() const override;
    std::string ScreenResolution() const override;
    std::string Locale() const override { return _getLanguageCode(); }
    std::string Status() const override { return std::string(engine::enumName(StatusEnum::published)); }

private:
    engine::Ref<platform::INimboAppController> _appController;
    std::function<std::string()> _getLanguageCode;

    REFLECT(DefaultRequestsHeadersProvider, (engine::Tracked, IRequestsHeadersProvider))
};

struct RequestHeaders {
    /// Those of every request to the service.
    static net::Headers Common(const IRequestsHeadersProvider& device);
    /// Those of a request for resources.
    static net::Headers Content(const IRequestsHeadersProvider& device);
};

}  // namespace quillora::qgas
