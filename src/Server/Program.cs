using Velbrand.Server;

// dotnet run --project src/Server -- --data FOLDER --urls http://127.0.0.1:5080
GameServer.Create(args).Run();
