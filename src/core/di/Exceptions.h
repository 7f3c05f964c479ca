/*
 * Defines the errors for misuse of the container, such as registering a context twice or asking
 * one for a service before it is initialized. All are logic errors, so one handler can catch them
 * together.
 */
#pragma once

#include <stdexcept>
#include <string>

namespace quillora::core {

// Programming errors of the service container.

struct VMultipleInstanceException : std::logic_error {
    using std::logic_error::logic_error;
};
struct VMultipleContextException : std::logic_error {
    using std::logic_error::logic_error;
};
struct VNotInitializedException : std::logic_error {
    using std::logic_error::logic_error;
};
struct VMultipleInitializationException : std::logic_error {
    using std::logic_error::logic_error;
};
struct VDependencyException : std::logic_error {
    using std::logic_error::logic_error;
};

}  // namespace quillora::core
