#include "gamelogic/ZORStatisticsRecords.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "account/ZORCloudSaveManager.h"
#include "engine/core/Format.h"
#include "engine/core/LimitedSum.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

constexpr const char* SUM_KEY = "Sum";
constexpr const char* COUNT_KEY = "Count";
constexpr const char* VALUES_KEY = "VALUES";
constexpr const char* NUM_VALUES_SAVED_KEY = "NUM_VALUES_SAVED";

template <class Number>
std::string WithSeparators(Number value, const char* format = "{0:N0}") {
  return engine::Format(ZORLocalization::currentCulture(), format, value);
}

// A sum above the largest number continues from the smallest number.
int32_t WrappingSum(int32_t a, int32_t b) {
  return static_cast<int32_t>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
}

}  // namespace

std::string ZORStatistics::Record::TimeText(int32_t seconds) {
  return ZORLocalization::ToTimeString(seconds);
}

// --- Whole numbers ---

void ZORStatistics::SingleIntRecord::SetValue(int32_t newValue) {
  _value = newValue;
  _hasValidData = true;
}

void ZORStatistics::SingleIntRecord::Reset() {
  _value = 0;
  _hasValidData = false;
}

std::string ZORStatistics::SingleIntRecord::ValueString() const {
  return WithSeparators(value());
}

void ZORStatistics::SingleIntRecord::Copy(const Record& argSource) {
  const auto* source = dynamic_cast<const SingleIntRecord*>(&argSource);
  if (!source) return;
  _value = source->_value;
  _hasValidData = source->_hasValidData;
}

void ZORStatistics::SingleIntRecord::SaveMyData(ZAVIStorageWriter& writer) {
  writer.SetInt(GetStorageKey(), _value);
}

void ZORStatistics::SingleIntRecord::LoadMyData(ZAVIStorageReader& reader) {
  const std::string key = GetStorageKey();
  if (!reader.HasKey(key)) return;
  _value = reader.GetInt(key, 0);
  if (!IsUnset(_value)) _hasValidData = true;
}

bool ZORStatistics::SingleIntRecord::ReadFrom(ZAVIStorageReader* cloud, int32_t& value) const {
  const std::string key = GetStorageKey();
  if (!cloud || !cloud->HasKey(key)) return false;
  const int32_t stored = cloud->GetInt(key, 0);
  if (IsUnset(stored)) return false;
  value = stored;
  return true;
}

void ZORStatistics::SingleIntRecord::UpdateLinkedRecords(int32_t argValue) const {
  for (IUpdatableSingleIntRecord* record : linkedRecords) record->Update(argValue);
}

bool ZORStatistics::IntRecord::Update(int32_t newValue) {
  SetValue(newValue);
  UpdateLinkedRecords(newValue);
  return true;
}

void ZORStatistics::IntRecord::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud,
                                                     ZAVIStorageReader* prevDataFromCloud) {
  int32_t cloud = 0, previous = 0;
  if (!ReadFrom(&newDataFromCloud, cloud)) return;
  ReadFrom(prevDataFromCloud, previous);
  if (mergeStrategy == MergeStrategy::Delta) {
    Update(WrappingSum(value(), WrappingSum(cloud, -previous)));
  } else if (mergeStrategy == MergeStrategy::Selection) {
    Update(ZORDataMergeReader::GetSelectionMergeValue(value(), cloud, previous));
  }
}

int32_t ZORStatistics::CumulativeRecord::Update(int32_t incAmount) {
  SetValue(WrappingSum(value(), incAmount));
  UpdateLinkedRecords(incAmount);
  return _value;
}

void ZORStatistics::CumulativeRecord::Combine(const CumulativeRecord& otherRecord) {
  if (otherRecord.hasValidData()) Update(otherRecord.value());
}

void ZORStatistics::CumulativeRecord::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud,
                                                            ZAVIStorageReader* prevDataFromCloud) {
  int32_t cloud = 0, previous = 0;
  if (!ReadFrom(&newDataFromCloud, cloud)) return;
  ReadFrom(prevDataFromCloud, previous);
  const auto saves = ZORCloudSaveManager::IsFeatureAvailable() ? ZORCloudSaveManager::instance() : nullptr;
  if (saves && saves->IsPerformingFreeTransferMerge()) {
    SetValue(std::max(value(), cloud));
  } else {
    // Adds what other devices have counted since the last merge. If the cloud's value has shrunk, after a reset or a
    // restored backup, nothing is added.
    SetValue(WrappingSum(value(), std::max(WrappingSum(cloud, -previous), 0)));
  }
}

bool ZORStatistics::MinMaxRecord::Update(int32_t argValue) {
  const bool isBest = !_hasValidData || IsBetter(argValue);
  if (isBest) SetValue(argValue);
  if (_unset == LOWEST) UpdateLinkedRecords(argValue);
  return isBest;
}

void ZORStatistics::MinMaxRecord::Combine(const MinMaxRecord& otherRecord) {
  if (otherRecord.hasValidData()) Update(otherRecord.value());
}

void ZORStatistics::MinMaxRecord::Reset() {
  _value = _unset;
  _hasValidData = false;
}

void ZORStatistics::MinMaxRecord::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader*) {
  int32_t cloud = 0;
  if (ReadFrom(&newDataFromCloud, cloud)) Update(!_hasValidData || IsBetter(cloud) ? cloud : _value);
}

// --- Averages ---

float ZORStatistics::AverageRecord::value() const {
  return _hasValidData && count != 0 ? static_cast<float>(_sum) / static_cast<float>(count) : 0.0f;
}

int32_t ZORStatistics::AverageRecord::intValue() const {
  return static_cast<int32_t>(std::lrint(value()));
}

double ZORStatistics::AverageRecord::Update(int32_t withValue) {
  Combine(withValue, 1);
  return value();
}

void ZORStatistics::AverageRecord::Combine(int64_t otherSum, int32_t otherCount) {
  if (otherCount < 1) return;
  _sum = engine::LimitedSum(_sum, otherSum);
  count = engine::LimitedSum(count, otherCount);
  _hasValidData = true;
}

void ZORStatistics::AverageRecord::Combine(const AverageRecord& otherRecord) {
  if (otherRecord.hasValidData()) Combine(otherRecord._sum, otherRecord.count);
}

void ZORStatistics::AverageRecord::Reset() {
  _sum = 0;
  count = 0;
  _hasValidData = false;
}

std::string ZORStatistics::AverageRecord::ValueString() const {
  return WithSeparators(value(), "{0:N2}");
}

std::string ZORStatistics::AverageRecord::DecimalValueString() const {
  return WithSeparators(value());
}

std::string ZORStatistics::AverageRecord::IntValueString() const {
  return WithSeparators(intValue());
}

void ZORStatistics::AverageRecord::Copy(const Record& argSource) {
  const auto* source = dynamic_cast<const AverageRecord*>(&argSource);
  if (!source) return;
  _sum = source->_sum;
  count = source->count;
  _hasValidData = source->_hasValidData;
}

void ZORStatistics::AverageRecord::MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud,
                                                         ZAVIStorageReader* prevDataFromCloud) {
  AverageRecord cloud(key()), previous(key());
  cloud.LoadMyData(newDataFromCloud);
  if (!cloud.hasValidData()) return;
  if (prevDataFromCloud) previous.LoadMyData(*prevDataFromCloud);
  if (cloud.count < previous.count) return;
  _sum = engine::LimitedSum(_sum, engine::LimitedDifference(cloud._sum, previous._sum));
  count = engine::LimitedSum(count, engine::LimitedDifference(cloud.count, previous.count));
  _hasValidData = true;
}

void ZORStatistics::AverageRecord::SaveMyData(ZAVIStorageWriter& writer) {
  if (!_hasValidData) return;
  writer.SetLong(GetStorageKey() + SUM_KEY, _sum);
  writer.SetInt(GetStorageKey() + COUNT_KEY, count);
}

void ZORStatistics::AverageRecord::LoadMyData(ZAVIStorageReader& reader) {
  if (!reader.HasKey(GetStorageKey() + SUM_KEY)) return;
  _sum = reader.GetLong(GetStorageKey() + SUM_KEY, 0);
  count = reader.GetInt(GetStorageKey() + COUNT_KEY, 0);
  _hasValidData = count > 0;
}

// --- The latest values ---

int32_t ZORStatistics::RecentValuesRecord::value() const {
  return std::accumulate(values.begin(), values.end(), 0, WrappingSum);
}

float ZORStatistics::RecentValuesRecord::averageValue() const {
  return values.empty() ? 0.0f : static_cast<float>(value()) / static_cast<float>(values.size());
}

int32_t ZORStatistics::RecentValuesRecord::Update(int32_t argValue) {
  _hasValidData = true;
  values.push_back(argValue);
  UpdateValuesToLimit();
  return value();
}

void ZORStatistics::RecentValuesRecord::RemoveLast() {
  if (!values.empty()) values.pop_back();
}

void ZORStatistics::RecentValuesRecord::UpdateAverageByAmount(int32_t deltaAmount) {
  for (int32_t& value : values) value = WrappingSum(value, deltaAmount);
}

void ZORStatistics::RecentValuesRecord::SetMaxValuesAllowed(int32_t argMaxValues) {
  if (argMaxValues <= 0) return;
  maxValuesAllowed = argMaxValues;
  UpdateValuesToLimit();
}

void ZORStatistics::RecentValuesRecord::UpdateValuesToLimit() {
  const auto surplus = static_cast<std::ptrdiff_t>(values.size()) - maxValuesAllowed;
  if (surplus > 0) values.erase(values.begin(), values.begin() + surplus);
}

void ZORStatistics::RecentValuesRecord::Reset() {
  values.clear();
  _hasValidData = false;
}

std::string ZORStatistics::RecentValuesRecord::ValueString() const {
  std::string text;
  for (const int32_t value : values) text += std::to_string(value) + ", ";
  return text;
}

void ZORStatistics::RecentValuesRecord::Copy(const Record& argSource) {
  const auto* source = dynamic_cast<const RecentValuesRecord*>(&argSource);
  if (!source) return;
  values = source->values;
  maxValuesAllowed = source->maxValuesAllowed;
  _hasValidData = source->_hasValidData;
}

void ZORStatistics::RecentValuesRecord::SaveMyData(ZAVIStorageWriter& writer) {
  if (!_hasValidData || values.empty()) return;
  writer.SetInt(GetStorageKey() + NUM_VALUES_SAVED_KEY, static_cast<int32_t>(values.size()));
  for (size_t i = 0; i < values.size(); ++i) writer.SetInt(GetStorageKey() + VALUES_KEY + std::to_string(i), values[i]);
}

// Stops at the first missing value. Otherwise a damaged save with a huge number of values would block the game.
void ZORStatistics::RecentValuesRecord::LoadMyData(ZAVIStorageReader& reader) {
  const int32_t numSaved = reader.GetInt(GetStorageKey() + NUM_VALUES_SAVED_KEY, 0);
  if (numSaved <= 0) return;
  values.clear();
  for (int32_t i = 0; i < numSaved; ++i) {
    const std::string key = GetStorageKey() + VALUES_KEY + std::to_string(i);
    if (!reader.HasKey(key)) break;
    values.push_back(reader.GetInt(key, 0));
  }
  UpdateValuesToLimit();
  _hasValidData = !values.empty();
}

}  // namespace ZOR
