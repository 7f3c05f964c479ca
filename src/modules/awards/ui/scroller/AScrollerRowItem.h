#pragma once

#include "modules/awards/ui/scroller/Pooling.h"

namespace quillora::awards {

/// A row of a `NimboScrollV2`. Its template stretches along the top of its parent.
class AScrollerRowItem : public PoolingObject {
public:
    std::string ObjectType;  ///< the name of its pool
    float Height = 0;
    float Position = 0;  ///< of its upper edge, downwards from the top of the list

    float Bottom() const { return Position + Height; }
    /// What has the row's height: its own rectangle, unless another is given.
    engine::RectTransform& Rt() const { return _rt ? *_rt : rect(); }
    void SetRt(engine::Ref<engine::RectTransform> rt) { _rt = std::move(rt); }
    void SetHeight(float height) {
        Height = height;
        Rt().setHeight(height);
    }

private:
    engine::Ref<engine::RectTransform> _rt;

    REFLECT(AScrollerRowItem, (PoolingObject), ObjectType)
};

using RowTemplate = engine::TemplateOf<AScrollerRowItem>;

/// What a list shows.
class IScrollerDataProvider {
public:
    virtual ~IScrollerDataProvider() = default;
    virtual int GetCount() const = 0;
    virtual RowTemplate GetItemReference(int index) const = 0;
    /// Gives the row its height too.
    virtual void FillItem(AScrollerRowItem& item, int index) = 0;
};

/// Where a list gets its rows, filled, and leaves them again.
class IScrollerFactory {
public:
    virtual ~IScrollerFactory() = default;
    virtual void InitializeFactory(IScrollerDataProvider& provider) = 0;
    virtual AScrollerRowItem& GetItem(int index) = 0;
    virtual void ReleaseItem(AScrollerRowItem& item) = 0;
    virtual void SetParent(engine::RectTransform& parent) = 0;
};

}  // namespace quillora::awards
