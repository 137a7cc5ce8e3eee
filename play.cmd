@echo off
rem Builds what has changed and starts the game.
setlocal
set "root=%~dp0"
set "app=%root%.build\game"
if "%~1"=="--help" type "%root%scripts\options.txt"& exit /b 0
call "%root%scripts\prepare.cmd"
if %errorlevel% neq 0 goto failed
dotnet publish "%root%src\Desktop" -c Release -v q -nologo
if %errorlevel% neq 0 goto unbuilt
"%app%\QuayMeadow.ContentBuilder.exe" --content "%root%content" --out "%root%.build\content"
if %errorlevel% neq 0 goto failed
rem As in ./play
set DOTNET_GCgen0size=0x1000000
"%app%\QuayMeadow.Desktop.exe" --content "%root%.build\content" %*
if %errorlevel% neq 0 goto failed
exit /b 0

:unbuilt
rem Windows keeps the files of a running program as they are.
tasklist /fi "imagename eq QuayMeadow.Desktop.exe" | find "QuayMeadow" >nul
if %errorlevel% equ 0 echo The game is still running. Close it, then start it again.

:failed
rem After a double click the window would close with the reason in it.
setlocal enabledelayedexpansion
if "!cmdcmdline:/c=!" neq "!cmdcmdline!" pause
exit /b 1
