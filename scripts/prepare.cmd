rem Shared by play.cmd and test.cmd: makes sure that .NET is there, and that the built programs find it.
for %%d in (dotnet.exe) do set "dotnet=%%~dp$PATH:d"
if not defined dotnet echo Install the .NET SDK 10 first: https://dotnet.microsoft.com/download& exit /b 1
rem They look where an installer puts it, but it may be in PATH alone.
if not defined DOTNET_ROOT set "DOTNET_ROOT=%dotnet%"
exit /b 0
