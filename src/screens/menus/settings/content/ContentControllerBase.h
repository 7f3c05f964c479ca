#pragma once

#include "engine/base/Ref.h"

namespace quillora::menus {

/// What thinks for a page, whichever window shows that.
template <class TContent>
class ContentControllerBase {
public:
    explicit ContentControllerBase(TContent& content) : _content(&content) {}
    virtual ~ContentControllerBase() = default;

    TContent& Content() const { return *_content; }

    virtual void OnInit() = 0;
    virtual void OnShow() { _isShown = true; }
    virtual void OnHide() { _isShown = false; }

protected:
    bool _isShown = false;

private:
    engine::Ref<TContent> _content;
};

}  // namespace quillora::menus
