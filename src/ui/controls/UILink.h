#pragma once

#include "ui/controls/UIControlBase.h"

#include <string>

// On an element that belongs to an outside link: keeps it hidden while the link has no address.
class UILink : public UIControlBase {
	COMPONENT(UILink, UIControlBase)
public:
	void OnPanelShow() override;

private:
	std::string address; // its name in Pellucor/Services.txt
};
