#pragma once

#include "engine/base/Event.h"

namespace quillora::events {

/// Reads one downloaded package and says whether the event can use it.
class ICommonEventPackageValidator {
public:
    virtual ~ICommonEventPackageValidator() = default;
    /// While this is false it is asked whenever its package arrives.
    virtual bool IsPackageValidated() const = 0;
    virtual bool IsPackageValid() const = 0;
    /// Sets both, and raises `Fail` for a broken package.
    virtual void Validate() = 0;

    engine::Event<> Fail;
};

/// Says whether several packages, each valid by itself, fit together.
class ICommonEventCrossValidator {
public:
    virtual ~ICommonEventCrossValidator() = default;
    virtual bool IsValidated() const = 0;
    virtual bool IsValid() const = 0;
    virtual void Validate() = 0;
    virtual void ResetInvalidState() = 0;

    engine::Event<> Fail;
};

}  // namespace quillora::events
