#pragma once

#include <memory>
#include <string>

#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace quillora::platform {

/// Where errors that the game survives are reported.
class INimboExceptionLogger {
public:
    virtual ~INimboExceptionLogger() = default;
    /// The stack trace has a frame a line, as in the engine's log.
    virtual void LogException(const std::string& message, const std::string& stacktrace) = 0;
};

/// Sends them to the crash-report plug-in, with the name and the frames of the error apart.
class NimboExceptionLoggerAndroid : public INimboExceptionLogger {
public:
    void LogException(const std::string& message, const std::string& stacktrace) override;
};

/// Reports the exceptions in the engine's log from the moment it is created, across all scenes. One is enough; further
/// ones stay idle. Each failure is reported when it first happens, and once more at its `_spamCount`th time.
class NimboCrashlytics : public engine::Component {
public:
    static void LogException(const std::string& message, const std::string& stacktrace);
    static INimboExceptionLogger& Implementation();
    static void SetImplementation(std::shared_ptr<INimboExceptionLogger> implementation);

protected:
    void onCreated() override;

private:
    int _spamCount = 2;
    bool _errorAsNonFatal = false;

    REFLECT(NimboCrashlytics, (engine::Component), _spamCount, _errorAsNonFatal)
};

}  // namespace quillora::platform
