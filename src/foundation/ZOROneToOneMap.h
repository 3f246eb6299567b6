#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

namespace ZOR {

// A map that finds values in both directions. Each first and each second value occurs only once.
// This game doesn't use the class.
template <class First, class Second>
class ZOROneToOneMap {
 public:
  // Returns false and changes nothing when one of the two values is in the map already.
  bool Add(const First& argFirst, const Second& argSecond) {
    if (ContainsFirst(argFirst) || ContainsSecond(argSecond)) return false;
    _firstToSecond.emplace(argFirst, argSecond);
    _secondToFirst.emplace(argSecond, argFirst);
    return true;
  }
  bool ContainsFirst(const First& argFirst) const { return _firstToSecond.contains(argFirst); }
  bool ContainsSecond(const Second& argSecond) const { return _secondToFirst.contains(argSecond); }
  // An empty value when the map has no such pair.
  Second GetSecond(const First& argFirst) const { return Partner(_firstToSecond, argFirst); }
  First GetFirst(const Second& argSecond) const { return Partner(_secondToFirst, argSecond); }

  // RemoveFirst and RemoveSecond throw std::out_of_range when the map has no such pair.
  void RemoveFirst(const First& argFirst) {
    _secondToFirst.erase(_firstToSecond.at(argFirst));
    _firstToSecond.erase(argFirst);
  }
  void RemoveSecond(const Second& argSecond) {
    _firstToSecond.erase(_secondToFirst.at(argSecond));
    _secondToFirst.erase(argSecond);
  }
  void Clear() {
    _firstToSecond.clear();
    _secondToFirst.clear();
  }
  int32_t Count() const { return static_cast<int32_t>(_firstToSecond.size()); }

  // The work must not change the map. To change it, collect the values in a list first.
  template <class Work>
  void ExecuteOnEachFirst(Work argWork) const {
    for (const auto& pair : _firstToSecond) argWork(pair.first);
  }
  template <class Work>
  void ExecuteOnEachSecond(Work argWork) const {
    for (const auto& pair : _secondToFirst) argWork(pair.first);
  }
  void FillWithFirsts(std::vector<First>& argToFill) const {
    ExecuteOnEachFirst([&argToFill](const First& first) { argToFill.push_back(first); });
  }
  void FillWithSeconds(std::vector<Second>& argToFill) const {
    ExecuteOnEachSecond([&argToFill](const Second& second) { argToFill.push_back(second); });
  }

 private:
  template <class From, class To>
  static To Partner(const std::unordered_map<From, To>& map, const From& from) {
    const auto found = map.find(from);
    return found == map.end() ? To() : found->second;
  }

  std::unordered_map<First, Second> _firstToSecond;
  std::unordered_map<Second, First> _secondToFirst;
};

}  // namespace ZOR
