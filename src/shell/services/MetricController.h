/*
 * Counts level starts and level finishes for analytics, each under two metrics, one of type
 * Session and one of type SessionNs. RegisterMetrics declares the four metrics to the service
 * given to the constructor; the two increment methods then forward their amounts to it. No totals
 * are kept here.
 */
#pragma once

#include "core/log/Tag.h"
#include "platform/analytics/NimboMetrics.h"

namespace quillora::shell {

/// Counts the levels that are started and finished in a session.
class MetricController : public engine::Tracked {
public:
    static inline const log::Tag Tag{"[MetricController]"};

    explicit MetricController(engine::Ref<platform::INimboMetrics> metrics) : _metrics(std::move(metrics)) {}

    void RegisterMetrics() {
        using platform::Metric;
        using enum platform::MetricType;
        _metrics->RegisterMetrics({Metric::Create(_LevStartS, 0, Session), Metric::Create(_LevStartNs, 0, SessionNs),
                                   Metric::Create(_LevFinishS, 0, Session),
                                   Metric::Create(_LevFinishNs, 0, SessionNs)});
    }
    // The count is an amount to add, not a new total: 2 raises both start metrics by 2.
    void IncrementMetricLevelStart(int count) {
        _metrics->IncrementMetric(_LevStartS, count);
        _metrics->IncrementMetric(_LevStartNs, count);
    }
    void IncrementMetricLevelFinish(int count) {
        _metrics->IncrementMetric(_LevFinishS, count);
        _metrics->IncrementMetric(_LevFinishNs, count);
    }

private:
    // Registration and increments share these keys, so a renamed metric can't be declared under
    // one name and counted under another.
    static constexpr char _LevStartS[] = "p_lev_start_s", _LevStartNs[] = "p_lev_start_ns";
    static constexpr char _LevFinishS[] = "p_lev_finish_s", _LevFinishNs[] = "p_lev_finish_ns";

    engine::Ref<platform::INimboMetrics> _metrics;

    REFLECT(MetricController, (engine::Tracked))
};

}  // namespace quillora::shell
