/*
 * Moves a service one way from None through Started to Initialized, throws on a repeated step, and
 * raises the ready event at the end.
 */
#include "core/di/Initialize.h"

#include "core/di/Exceptions.h"

namespace quillora::core {

void VInitializeBase::Initialize() {
    if (_state != InitState::None) throw VMultipleInitializationException(engine::typeOf(*this).fullName());
    // Set before OnInitialize, which may itself call SetInitialized; set afterwards, it would
    // overwrite Initialized with Started.
    _state = InitState::Started;
    OnInitialize();
}

void VInitializeBase::SetInitialized() {
    if (_state == InitState::Initialized)
        throw VMultipleInitializationException(engine::typeOf(*this).fullName() +
                                               " SetInitialized called multiple times");
    _state = InitState::Initialized;
    _initialized.raise(*this);
}

}  // namespace quillora::core
