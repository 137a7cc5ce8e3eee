global using QuayMeadow.Engine;
global using QuayMeadow.Shared;
