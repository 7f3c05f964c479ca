/*
 * Describes metrics and the interface through which the game registers, raises, sets and resets
 * them. Values of different types are formatted to text in templates, and that text goes to
 * virtual methods which an implementation overrides. NimboMetrics is the implementation that
 * forwards to the plug-in.
 */
#pragma once

#include <string>
#include <vector>

#include "core/di/Initialize.h"
#include "core/log/Tag.h"

namespace quillora::platform {

/// How long the plug-in keeps a metric.
enum class MetricType : std::uint8_t { Session, SessionNs, Lifetime };
ENUM_NAMES(MetricType, Session, SessionNs, Lifetime)

/// A named number or text that the plug-in counts on.
struct Metric {
    enum class Kind { Int, Float, String };

    /// Truth values count as 1 and 0.
    template <class T>
    static Metric Create(std::string key, const T& value, platform::MetricType metricType) {
        // Tested first because bool is an integral type too, and fmt would write it as a word. So
        // true is stored as the text 1 with Kind::Int.
        if constexpr (std::is_same_v<T, bool>)
            return Create(std::move(key), value ? 1 : 0, metricType);
        else
            return {std::move(key), fmt::format("{}", value),
                    std::is_integral_v<T>         ? Kind::Int
                    : std::is_floating_point_v<T> ? Kind::Float
                                                  : Kind::String,
                    metricType};
    }

    std::string Key;
    std::string Value;
    // Decides whether Value is quoted in the JSON, and is sent by name as the metric's type.
    Kind ValueType;
    // The member shares its type's name, so the type has to be qualified inside this struct.
    platform::MetricType MetricType;
};
ENUM_NAMES(Metric::Kind, Int, Float, String)

class INimboMetrics {
public:
    virtual ~INimboMetrics() = default;
    virtual void RegisterMetrics(const std::vector<Metric>& metrics) = 0;
    virtual void UnregisterMetric(const std::string& key) = 0;
    template <class T>
    void IncrementMetric(const std::string& key, const T& increment) {
        // A template can't be virtual, so the number becomes text here and the override sees only
        // strings: 2.5 arrives as "2.5".
        IncrementText(key, fmt::format("{}", increment));
    }
    template <class T>
    void SetMetric(const std::string& key, const T& value) {
        SetText(key, fmt::format("{}", value));
    }
    virtual void ResetMetrics() = 0;

protected:
    virtual void IncrementText(const std::string& key, const std::string& increment) = 0;
    virtual void SetText(const std::string& key, const std::string& value) = 0;

    REFLECT(INimboMetrics, ())
};

class NimboMetrics : public core::VInitializeBase, public INimboMetrics {
public:
    static inline const log::Tag Tag{"[metrics]"};

    void RegisterMetrics(const std::vector<Metric>& metrics) override;
    void UnregisterMetric(const std::string& key) override;
    void ResetMetrics() override;

protected:
    // Ready at once, as there is no answer to wait for.
    void OnInitialize() override { SetInitialized(); }
    void IncrementText(const std::string& key, const std::string& increment) override;
    void SetText(const std::string& key, const std::string& value) override;

private:
    REFLECT(NimboMetrics, (core::VInitializeBase, INimboMetrics))
};

}  // namespace quillora::platform
