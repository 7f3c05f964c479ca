/*
 * Passes metric calls on to the Android metrics plug-in as static calls, with every value already
 * turned into text. Registration sends the whole list as one JSON array, while later changes name
 * a metric by its key alone. No metric is stored on this side.
 */
#include "platform/analytics/NimboMetrics.h"

#include "platform/native/AndroidInvoker.h"

namespace quillora::platform {

namespace {

enum class Methods { RegisterMetrics, IncMetric, UnregisterMetric, SetMetric, ResetMetrics };
ENUM_NAMES(Methods, RegisterMetrics, IncMetric, UnregisterMetric, SetMetric, ResetMetrics)

std::string_view GetMetricTtl(MetricType type) {
    switch (type) {
        case MetricType::Session:
            return "session";
        case MetricType::SessionNs:
            return "sessionNs";
        case MetricType::Lifetime:
            return "lifetime";
    }
    // Reached only when a number outside the enumeration was cast to MetricType.
    throw std::out_of_range("type");
}

std::string ConvertMetricToJson(const Metric& metric) {
    // Only a String value gets quotes: an Int 5 gives "value": 5, a String 5 gives "value": "5".
    const std::string_view quote = metric.ValueType == Metric::Kind::String ? "\"" : "";
    return fmt::format(R"({{"key": "{}","value": {}{}{},"ttl": "{}","type": "{}"}})", metric.Key, quote, metric.Value,
                       quote, GetMetricTtl(metric.MetricType), engine::enumName(metric.ValueType));
}

template <class... Arguments>
void Call(Methods method, Arguments&&... arguments) {
    AndroidInvoker::CallStatic(AndroidModule::MetricsPlugin, method, NimboMetrics::Tag, arguments...);
}

}  // namespace

void NimboMetrics::RegisterMetrics(const std::vector<Metric>& metrics) {
    std::string json = "[";
    // The opening bracket makes the length 1, so the comma is left out before the first metric. An
    // empty list is sent as [].
    for (const Metric& metric : metrics) json += (json.size() > 1 ? "," : "") + ConvertMetricToJson(metric);
    Call(Methods::RegisterMetrics, json + "]");
}

void NimboMetrics::UnregisterMetric(const std::string& key) {
    Call(Methods::UnregisterMetric, key);
}
void NimboMetrics::ResetMetrics() {
    Call(Methods::ResetMetrics);
}
void NimboMetrics::IncrementText(const std::string& key, const std::string& increment) {
    Call(Methods::IncMetric, key, increment);
}
void NimboMetrics::SetText(const std::string& key, const std::string& value) {
    Call(Methods::SetMetric, key, value);
}

}  // namespace quillora::platform
