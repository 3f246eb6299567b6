#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/EnumNames.h"
#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/ScrollView.h"

namespace engine {

class RecyclingList;

// One row, or card, of a recycling list.
class RecyclingListCell : public Component {
 public:
  // Which cells can stand in for each other. The name of its template when empty.
  const std::string& cellIdentifier() const { return _cellIdentifier; }
  int dataIndex() const { return _dataIndex; }
  int cellIndex() const { return _cellIndex; }  // counts on through the repetitions of a looping list

  // The data behind it changed.
  virtual void RefreshCellView() {}
  void Fields(FieldVisitor& fields) override;

 private:
  friend class RecyclingList;
  std::string _cellIdentifier;
  int _dataIndex = -1;
  int _cellIndex = -1;
};

// Where a recycling list gets its rows from.
class RecyclingListDelegate {
 public:
  virtual ~RecyclingListDelegate() = default;
  virtual int GetNumberOfCells(RecyclingList& list) = 0;
  virtual float GetCellViewSize(RecyclingList& list, int dataIndex) = 0;
  // A cell taken from the list's GetCellView and filled with the row's data.
  virtual Ref<RecyclingListCell> GetCellView(RecyclingList& list, int dataIndex, int cellIndex) = 0;
};

// How a jump gets there.
struct ListTween {
  float seconds = 0.0f;                // 0 is at once
  std::function<float(float)> easing;  // 0 to 1; straight when missing
};

struct ListJump {
  float viewOffset = 0.0f;  // the place in the view that meets the cell, as a share of the view
  float cellOffset = 0.0f;  // the place in the cell that is met, as a share of the cell
  bool useSpacing = true;   // counts the room between cells as a part of them
  ListTween tween;
  Callback<> onTweenUpdate;
  Callback<> onComplete;
};

struct ListSnap {
  float velocityThreshold = 100.0f;  // it snaps when it gets slower than this
  float watchOffset = 0.5f;          // the place in the view whose cell is taken
  float jumpToOffset = 0.5f;         // where that cell comes to rest, and by which place in it
  float cellCenterOffset = 0.5f;
  bool useCellSpacing = true;
  ListTween tween{0.2f, nullptr};
};

// A scroll view for thousands of rows, which keeps only those in view and fills them again as they come and go. Stands
// on the object of a ScrollView and makes its content.
class RecyclingList : public Component, public virtual DragHandler, public virtual PointerClickHandler {
 public:
  // Callbacks with one listener each.
  Callback<RecyclingList&, glm::vec2, float> scrollerScrolled;  // the view's position, and that of the list
  Callback<RecyclingList&, int, int> scrollerSnapped;           // the cell's index and its data's
  Callback<RecyclingList&, bool> scrollerScrollingChanged;
  Callback<RecyclingList&, bool> scrollerTweeningChanged;

  const Ref<RecyclingListDelegate>& Delegate() const { return _delegate; }
  void Delegate(Ref<RecyclingListDelegate> delegate);

  Ref<ScrollView> scrollView() const;
  float ScrollRectSize() const;  // along the scroll direction
  bool isHorizontal() const;
  int NumberOfCells() const { return _dataCount; }
  bool hasValidLayout() const { return _hasValidLayout; }

  // From the start of the first cell to the edge of the view.
  float scrollPosition() const;
  void scrollPosition(float position);
  float ScrollSize() const;  // how far it can scroll
  float LinearVelocity() const;
  void LinearVelocity(float unitsPerSecond);
  bool IsScrolling() const { return _isScrolling; }
  bool IsTweening() const { return _isTweening; }

  // Asks for the number of rows and their sizes anew, and shows them from a position, as a share of the whole.
  void ReloadData(float position = 0.0f);
  void RefreshActiveCells();  // RefreshCellView of every cell in view
  void ClearAll();
  // A cell that isn't in use, or a new copy of the template. For delegates.
  Ref<RecyclingListCell> GetCellView(const Ref<RecyclingListCell>& cellTemplate);
  const std::vector<Ref<RecyclingListCell>>& activeCells() const { return _active; }
  Ref<RecyclingListCell> GetCellViewAtDataIndex(int dataIndex) const;
  int GetCellViewIndexAtPosition(float position) const;
  float GetScrollPositionForDataIndex(int dataIndex) const;

  void JumpToDataIndex(int dataIndex, const ListJump& jump = {});

  // Stops at the nearest cell after a drag or a push.
  bool snapping() const { return _snapping; }
  void snapping(bool snaps) { _snapping = snaps; }
  void Snap();
  ListSnap snap;

  float spacing() const { return _spacing; }
  void spacing(float spacing);
  // The rows repeat without an end.
  bool loop() const { return _loop; }
  void loop(bool loops);

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override {}
  void OnEndDrag(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override {}

  void Fields(FieldVisitor& fields) override;

 protected:
  virtual void StopSnapTween();
  virtual void OnSnapTweenEnded();
  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  void OnRectChanged() override;

 private:
  void ShowCells();
  void Recycle(size_t active);
  float CellStart(int cellIndex) const;

  Ref<RecyclingListDelegate> _delegate;
  Ref<ScrollView> _scrollView;
  Ref<RectTransform> _content;
  std::vector<Ref<RecyclingListCell>> _active;
  std::vector<Ref<RecyclingListCell>> _spare;
  std::vector<float> _ends;  // of each row, with the spacing before it
  int _dataCount = 0;
  float _spacing = 0.0f;
  bool _loop = false;
  bool _snapping = false;
  bool _hasValidLayout = false;
  bool _isScrolling = false;
  bool _isTweening = false;
};

}  // namespace engine
