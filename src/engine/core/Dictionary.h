#pragma once

#include <algorithm>
#include <cstddef>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

// A map that keeps its entries in the order in which they were added, so that what is shown, saved or sent from it is
// the same every time. Text keys can be looked up by any kind of text. A value keeps its address while other entries
// are added or removed.
template <class Key, class Value>
class Dictionary {
  struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
  };
  static constexpr bool kTextKeys = std::is_same_v<Key, std::string>;
  using Hash = std::conditional_t<kTextKeys, TextHash, std::hash<Key>>;
  using Map = std::unordered_map<Key, Value, Hash, std::equal_to<>>;
  using Lookup = std::conditional_t<kTextKeys, std::string_view, const Key&>;

  template <class Entry>
  class Walk {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = std::remove_const_t<Entry>;
    using difference_type = std::ptrdiff_t;
    using pointer = Entry*;
    using reference = Entry&;

    Walk() = default;
    explicit Walk(typename Map::value_type* const* at) : _at(at) {}
    Entry& operator*() const { return **_at; }
    Entry* operator->() const { return *_at; }
    Walk& operator++() {
      ++_at;
      return *this;
    }
    Walk operator++(int) { return Walk(_at++); }
    bool operator==(const Walk&) const = default;

   private:
    typename Map::value_type* const* _at = nullptr;
  };

 public:
  using Entry = typename Map::value_type;  // first: the key, second: the value

  Dictionary() = default;
  Dictionary(std::initializer_list<Entry> entries) {
    for (const Entry& entry : entries) Add(entry.first, entry.second);
  }
  Dictionary(const Dictionary& other) {
    for (const Entry& entry : other) Add(entry.first, entry.second);
  }
  Dictionary(Dictionary&& other) noexcept { swap(other); }
  Dictionary& operator=(Dictionary other) noexcept {
    swap(other);
    return *this;
  }
  void swap(Dictionary& other) noexcept {
    _map.swap(other._map);
    _order.swap(other._order);
  }

  // The value of a key, or null.
  Value* Find(Lookup key) {
    const auto found = _map.find(key);
    return found == _map.end() ? nullptr : &found->second;
  }
  const Value* Find(Lookup key) const { return const_cast<Dictionary*>(this)->Find(key); }
  bool Contains(Lookup key) const { return Find(key) != nullptr; }

  // Returns the value of a key. A missing key is added first.
  Value& operator[](Lookup key) {
    if (Value* found = Find(key)) return *found;
    return Append(_map.try_emplace(Key(key)));
  }

  // Adds a new entry. Returns false and changes nothing when the key exists already.
  bool Add(Key key, Value value) {
    const auto added = _map.try_emplace(std::move(key), std::move(value));
    if (added.second) Append(added);
    return added.second;
  }

  bool Remove(Lookup key) {
    const auto found = _map.find(key);
    if (found == _map.end()) return false;
    _order.erase(std::find(_order.begin(), _order.end(), &*found));
    _map.erase(found);
    return true;
  }

  void Clear() {
    _order.clear();
    _map.clear();
  }

  bool empty() const { return _order.empty(); }
  size_t size() const { return _order.size(); }
  auto begin() { return Walk<Entry>(_order.data()); }
  auto end() { return Walk<Entry>(_order.data() + _order.size()); }
  auto begin() const { return Walk<const Entry>(_order.data()); }
  auto end() const { return Walk<const Entry>(_order.data() + _order.size()); }

  // Equal dictionaries have the same entries in the same order.
  bool operator==(const Dictionary& other) const { return std::equal(begin(), end(), other.begin(), other.end()); }

 private:
  Value& Append(const std::pair<typename Map::iterator, bool>& added) {
    _order.push_back(&*added.first);
    return added.first->second;
  }

  Map _map;
  std::vector<Entry*> _order;
};

}  // namespace engine
