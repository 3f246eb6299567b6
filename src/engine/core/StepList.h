#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

namespace engine {

// Objects that are all called once in each frame, such as the playing animations. A list can change while its objects
// are called: a removed object isn't called any more, and a new one is first called in the next frame.
template <class T>
class StepList {
 public:
  bool empty() const { return _members.empty(); }
  void Add(T* one) { _members.push_back(one); }
  void Remove(T* one) { std::replace(_members.begin(), _members.end(), one, static_cast<T*>(nullptr)); }

  template <class Work>
  void Run(Work work) {
    for (size_t i = 0, count = _members.size(); i < count; ++i) {
      if (T* one = _members[i]) work(*one);
    }
    std::erase(_members, nullptr);
  }

 private:
  std::vector<T*> _members;
};

}  // namespace engine
