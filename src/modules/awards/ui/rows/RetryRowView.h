#pragma once

#include "engine/ui/Button.h"
#include "modules/awards/ui/rows/MessageRowView.h"
#include "modules/awards/ui/rows/RowData.h"

namespace quillora::awards {

enum class RetryRowState { None, Loading, Error, Offline };

/// Stands in a tab that lacks its data, asks for the catalog, and has the tab built anew when that has come. It does so
/// also while it rests in its pool.
class RetryRowView : public MessageRowView {
public:
    RetryRowView() : MessageRowView(83) {}

    void SetupView(const RetryRowData& rowData);

protected:
    void onCreated() override;

private:
    void SetViewState(RetryRowState state);
    void OnCatalogUpdated(bool success);
    void OnAwardsChanged();
    void OnRetryClick();
    void RebuildTabWithoutAsking();
    void RebuildTab() const;

    engine::Ref<engine::Object> _retryContent, _loaderContent;
    engine::Ref<engine::Button> _retryButton;
    float _spaceBetweenDescAndButton = 24;

    RetryRowData _retryRowData;
    bool _isTakingAnswer = false;  ///< a set-up that follows from an answer must not ask again

    REFLECT(RetryRowView, (MessageRowView), _retryContent, _loaderContent, _retryButton, _spaceBetweenDescAndButton)
};

}  // namespace quillora::awards
