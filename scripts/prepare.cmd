rem Shared by play.cmd and test.cmd: makes sure that .NET is there, and that the built programs find it.
rem They look where an installer puts it or DOTNET_ROOT says, but the one that builds them may be in PATH alone.
set "DOTNET_ROOT="
for /f "tokens=2 delims=[]" %%d in ('dotnet --list-sdks 2^>nul ^| findstr /b /c:"10."') do set "DOTNET_ROOT=%%d\.."
if not defined DOTNET_ROOT echo Install the .NET SDK 10 first: https://dotnet.microsoft.com/download& exit /b 1
exit /b 0
