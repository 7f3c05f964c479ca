/*
 * Holds the two events shared by all styled elements; as function-local statics they are built on
 * first use, whichever caller comes first.
 */
#include "screens/board/styles/StyledElementBase.h"

namespace quillora::board {

engine::Event<StyledElementBase&>& StyledElementBase::OnElementInitialized() {
    static engine::Event<StyledElementBase&> event;
    return event;
}

engine::Event<StyledElementBase&>& StyledElementBase::OnElementDestroyed() {
    static engine::Event<StyledElementBase&> event;
    return event;
}

}  // namespace quillora::board
