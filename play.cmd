@echo off
rem Builds what has changed and starts the game.
setlocal
set "root=%~dp0"
dotnet publish "%root%src\Desktop" -c Release -o "%root%.build\game" -v q -nologo || exit /b 1
"%root%.build\game\QuayMeadow.ContentBuilder.exe" --content "%root%content" --out "%root%.build\content" || exit /b 1
rem As in ./play
set DOTNET_GCgen0size=0x1000000
"%root%.build\game\QuayMeadow.Desktop.exe" --content "%root%.build\content" %*
