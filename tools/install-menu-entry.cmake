# Runs at installation, when the prefix is known. The menu entry names its files by their absolute paths, because a
# desktop that has started before the installation may search neither the prefix's programs nor its icons.
set(PROGRAM "${CMAKE_INSTALL_PREFIX}/bin/pellucor")
set(ICON "${CMAKE_INSTALL_PREFIX}/share/icons/hicolor/256x256/apps/pellucor.png")
set(entry "${CMAKE_INSTALL_PREFIX}/share/applications/pellucor.desktop")
foreach(path PROGRAM ICON entry)
	cmake_path(ABSOLUTE_PATH ${path} NORMALIZE)
endforeach()

# The command line has its own escapes, inside those of all values.
string(REGEX REPLACE [[(["`$\])]] [[\\\1]] PROGRAM "${PROGRAM}")
string(REPLACE "%" "%%" PROGRAM "${PROGRAM}")
string(REPLACE "\\" "\\\\" PROGRAM "${PROGRAM}")
string(REPLACE "\\" "\\\\" ICON "${ICON}")

message(STATUS "Installing: $ENV{DESTDIR}${entry}")
configure_file("${CMAKE_CURRENT_LIST_DIR}/pellucor.desktop" "$ENV{DESTDIR}${entry}" @ONLY
	FILE_PERMISSIONS OWNER_READ OWNER_WRITE GROUP_READ WORLD_READ)
list(APPEND CMAKE_INSTALL_MANIFEST_FILES "${entry}")
