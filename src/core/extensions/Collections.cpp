/*
 * Returns a reference, so callers draw from the application's one sequence.
 */
#include "core/extensions/Collections.h"

#include "engine/app/Application.h"

namespace quillora::extensions {

engine::Random& SharedRandom() {
    return engine::app().random();
}

}  // namespace quillora::extensions
