#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <optional>
#include <unordered_map>
#include <utility>
#include <vector>

namespace ZOR {

// A set that keeps the order in which its elements were added. Adding, removing and finding take constant time. While a
// loop runs over the set, elements may be removed but not added.
template <class T>
class OrderedSet {
 public:
  class Iterator {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = T;
    using pointer = const T*;
    using reference = const T&;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    const T& operator*() const { return *(*_order)[_at]; }
    const T* operator->() const { return &**this; }
    Iterator& operator++() {
      ++_at;
      SkipGaps();
      return *this;
    }
    Iterator operator++(int) {
      Iterator before = *this;
      ++*this;
      return before;
    }
    bool operator==(const Iterator& other) const { return _at == other._at; }

   private:
    friend class OrderedSet;
    Iterator(const std::vector<std::optional<T>>& order, size_t at) : _order(&order), _at(at) { SkipGaps(); }
    void SkipGaps() {
      while (_at < _order->size() && !(*_order)[_at]) ++_at;
      if (_at >= _order->size()) _at = kEnd;
    }

    const std::vector<std::optional<T>>* _order = nullptr;
    size_t _at = 0;
  };

  // False when the element was in the set already; the element then keeps its place.
  bool Add(const T& element) {
    const auto [place, isNew] = _places.try_emplace(element, _order.size());
    if (!isNew) return false;
    if (_order.size() > 32 && _order.size() > 2 * _places.size()) {
      CloseGaps();
      place->second = _order.size();
    }
    _order.emplace_back(element);
    return true;
  }
  bool Remove(const T& element) {
    const auto place = _places.find(element);
    if (place == _places.end()) return false;
    // The removed element is destroyed last, since its destructor may use this set again.
    [[maybe_unused]] const std::optional<T> removed = std::exchange(_order[place->second], std::nullopt);
    _places.erase(place);
    if (_places.empty()) {
      _order.clear();
      _first = 0;
    }
    while (_first < _order.size() && !_order[_first]) ++_first;
    return true;
  }
  bool Contains(const T& element) const { return _places.contains(element); }
  int32_t Count() const { return static_cast<int32_t>(_places.size()); }
  void Clear() {
    _places.clear();
    _order.clear();
    _first = 0;
  }

  Iterator begin() const { return Iterator(_order, _first); }
  Iterator end() const { return Iterator(_order, kEnd); }

 private:
  static constexpr size_t kEnd = ~size_t{0};

  void CloseGaps() {
    std::erase(_order, std::nullopt);
    for (size_t i = 0; i < _order.size(); ++i) _places.find(*_order[i])->second = i;
    _first = 0;
  }

  std::vector<std::optional<T>> _order;  // empty where an element was removed
  std::unordered_map<T, size_t> _places;
  size_t _first = 0;
};

}  // namespace ZOR
