#pragma once

#include <cstdint>
#include <iterator>
#include <list>
#include <unordered_map>

namespace ZOR {

// A set that remembers the order in which its elements came. Adding, removing and asking take constant time. It must
// not change while it is walked over.
template <class T>
class OrderedSet {
 public:
  OrderedSet() = default;
  OrderedSet(const OrderedSet&) = delete;
  OrderedSet& operator=(const OrderedSet&) = delete;

  // False when it was there already; it then keeps its place.
  bool Add(const T& element) {
    const auto [entry, isNew] = _places.try_emplace(element);
    if (isNew) entry->second = _order.insert(_order.end(), element);
    return isNew;
  }
  bool Remove(const T& element) {
    const auto entry = _places.find(element);
    if (entry == _places.end()) return false;
    _order.erase(entry->second);
    _places.erase(entry);
    return true;
  }
  bool Contains(const T& element) const { return _places.contains(element); }
  int32_t Count() const { return static_cast<int32_t>(_places.size()); }
  void Clear() {
    _places.clear();
    _order.clear();
  }

  auto begin() const { return _order.cbegin(); }
  auto end() const { return _order.cend(); }

 private:
  std::unordered_map<T, typename std::list<T>::iterator> _places;
  std::list<T> _order;
};

}  // namespace ZOR
