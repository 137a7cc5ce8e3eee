@echo off
rem Runs every test.
setlocal
set "root=%~dp0"
set failed=0
dotnet build "%root%QuayMeadow.slnx" -v q -nologo || exit /b 1
for /d %%p in ("%root%tests\*.Tests") do "%root%.build\bin\%%~nxp\debug\QuayMeadow.%%~nxp.exe" %* || set failed=1
exit /b %failed%
