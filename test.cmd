@echo off
rem Runs every test.
setlocal
set "root=%~dp0"
set failed=0
call "%root%scripts\prepare.cmd"
if %errorlevel% neq 0 exit /b 1
dotnet build "%root%QuayMeadow.slnx" -v q -nologo || exit /b 1
for /d %%p in ("%root%tests\*.Tests") do "%root%.build\bin\%%~nxp\debug\QuayMeadow.%%~nxp.exe" %* || set failed=1
exit /b %failed%
