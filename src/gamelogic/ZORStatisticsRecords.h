#pragma once

#include <cstdint>
#include <limits>
#include <string>
#include <type_traits>
#include <vector>

#include "foundation/ZORDataMergeReader.h"
#include "gamelogic/ZORStatistics.h"

namespace ZOR {

// One value of the statistics. A record that was never updated has no valid data and returns 0.
class ZORStatistics::Record : public virtual ZAVISaveable {
 public:
  const std::string& key() const { return _key; }
  bool hasValidData() const { return _hasValidData; }

  virtual void Reset() = 0;
  virtual std::string ValueString() const = 0;
  // Does nothing if the source is of another kind.
  virtual void Copy(const Record& argSource) = 0;
  // Combines this device's value with those of other devices.
  virtual void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) {}

 protected:
  explicit Record(std::string argKey) : _key(std::move(argKey)) {}
  std::string GetStorageKey() const { return "ZORStat." + _key; }
  static std::string TimeText(int32_t seconds);

  bool _hasValidData = false;

 private:
  std::string _key;
};

class ZORStatistics::IUpdatableSingleIntRecord {
 public:
  virtual ~IUpdatableSingleIntRecord() = default;
  virtual bool Update(int32_t argValue) = 0;
};

// A whole number in the statistics, such as the number of wins. The largest and the smallest possible int32_t mean that
// there is no value yet.
class ZORStatistics::SingleIntRecord : public Record {
 public:
  int32_t value() const { return IsUnset(_value) ? 0 : _value; }
  void SetValue(int32_t newValue);
  // Each later update of this record also updates the linked record, unless this is a minimum record.
  void AddLinkedIntRecord(IUpdatableSingleIntRecord& record) { linkedRecords.push_back(&record); }

  void Reset() override;
  std::string ValueString() const override;
  void Copy(const Record& argSource) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 protected:
  static constexpr int32_t HIGHEST = std::numeric_limits<int32_t>::max();
  static constexpr int32_t LOWEST = std::numeric_limits<int32_t>::min();
  static constexpr bool IsUnset(int32_t value) { return value == HIGHEST || value == LOWEST; }

  using Record::Record;
  // Reads this record's value from the cloud. Returns false if the cloud has none.
  bool ReadFrom(ZAVIStorageReader* cloud, int32_t& value) const;
  void UpdateLinkedRecords(int32_t argValue) const;

  int32_t _value = 0;

 private:
  std::vector<IUpdatableSingleIntRecord*> linkedRecords;
};

// Keeps the latest value.
class ZORStatistics::IntRecord : public SingleIntRecord, public IUpdatableSingleIntRecord {
 public:
  IntRecord(std::string argkey, MergeStrategy argStrategy)
      : SingleIntRecord(std::move(argkey)), mergeStrategy(argStrategy) {}
  bool Update(int32_t newValue) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;

 private:
  MergeStrategy mergeStrategy;
};

// Adds up all values.
class ZORStatistics::CumulativeRecord : public SingleIntRecord {
 public:
  explicit CumulativeRecord(std::string argkey) : SingleIntRecord(std::move(argkey)) {}
  int32_t Update(int32_t incAmount);  // returns the new total
  void Combine(const CumulativeRecord& otherRecord);
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
};

// Keeps the highest or the lowest value.
class ZORStatistics::MinMaxRecord : public SingleIntRecord, public IUpdatableSingleIntRecord {
 public:
  bool Update(int32_t argValue) override;  // returns true for a new best value
  void Combine(const MinMaxRecord& otherRecord);
  void Reset() override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;

 protected:
  MinMaxRecord(std::string argkey, int32_t unset) : SingleIntRecord(std::move(argkey)), _unset(unset) {
    _value = unset;
  }

 private:
  bool IsBetter(int32_t value) const { return _unset == LOWEST ? value > _value : value < _value; }

  const int32_t _unset;
};
class ZORStatistics::MaximumRecord : public MinMaxRecord {
 public:
  explicit MaximumRecord(std::string argkey) : MinMaxRecord(std::move(argkey), LOWEST) {}
  // Sets the value, but hasValidData() stays as it is.
  void SetMaxRecordManually(int32_t argValue) { _value = argValue; }
};
class ZORStatistics::MinimumRecord : public MinMaxRecord {
 public:
  explicit MinimumRecord(std::string argkey) : MinMaxRecord(std::move(argkey), HIGHEST) {}
};

class ZORStatistics::AverageRecord : public Record {
 public:
  explicit AverageRecord(std::string argkey) : Record(std::move(argkey)) {}

  float value() const;
  int32_t intValue() const;  // rounds halves to the nearest even number
  int64_t sum() const { return _sum; }
  int32_t GetCount() const { return count; }
  double Update(int32_t withValue);  // returns the new average
  void Combine(int64_t otherSum, int32_t otherCount);
  void Combine(const AverageRecord& otherRecord);

  void Reset() override;
  std::string ValueString() const override;
  std::string DecimalValueString() const;  // has no decimals, despite its name
  std::string IntValueString() const;
  void Copy(const Record& argSource) override;
  void MergeNewDataFromCloud(ZAVIStorageReader& newDataFromCloud, ZAVIStorageReader* prevDataFromCloud) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  int64_t _sum = 0;
  int32_t count = 0;
};

// Keeps the latest values, up to a limit. These values aren't merged with other devices.
class ZORStatistics::RecentValuesRecord : public Record {
 public:
  RecentValuesRecord(std::string argkey, int32_t argMaxValuesAllowed) : Record(std::move(argkey)) {
    SetMaxValuesAllowed(argMaxValuesAllowed);
  }

  int32_t value() const;
  float averageValue() const;
  int32_t Update(int32_t argValue);  // returns the new sum
  void RemoveLast();
  void UpdateAverageByAmount(int32_t deltaAmount);  // adds the amount to each value
  void SetMaxValuesAllowed(int32_t argMaxValues);

  void Reset() override;
  std::string ValueString() const override;
  void Copy(const Record& argSource) override;
  void SaveMyData(ZAVIStorageWriter& writer) override;
  void LoadMyData(ZAVIStorageReader& reader) override;

 private:
  void UpdateValuesToLimit();

  std::vector<int32_t> values;  // the oldest value comes first
  int32_t maxValuesAllowed = 0;
};

// A number of seconds in the statistics, shown as minutes and seconds.
template <class Kind>
class ZORStatistics::TimeRecord final : public Kind {
 public:
  using Kind::Kind;
  std::string ValueString() const override {
    if constexpr (std::is_same_v<Kind, AverageRecord>)
      return Record::TimeText(this->intValue());
    else
      return Record::TimeText(this->value());
  }
};

}  // namespace ZOR
