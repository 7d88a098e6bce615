#pragma once

#include "core/runtime/KeshBehavior.h"

// Why an element is shown or hidden; this selects the fade time. Force skips the fade.
enum class FadeMode { Interaction, PanelChange, Force };

// Shows and hides one element of a page.
class UIAnimatorBase : public KeshBehavior {
	COMPONENT(UIAnimatorBase, KeshBehavior)
public:
	enum class AutoShowMode {
		AutoShowWithPanel,
		ScriptControlled // only code shows it; it still hides with its page
	};
	using FadeMode = ::FadeMode;

	AutoShowMode autoShowMode = AutoShowMode::AutoShowWithPanel;

	virtual void OnActiveBlink() {}
	virtual void OnPanelShow(FadeMode) {}
	virtual void OnPanelHide(FadeMode) {}
	void SetShown(bool shown, FadeMode mode) {
		if (shown)
			OnPanelShow(mode);
		else
			OnPanelHide(mode);
	}
};
